/*
 * Checks pools that hand out copies of a prefab and take them back, by name through
 * ObjectPoolManager and directly through SceneObjectPool. Put switches a copy off and hangs it
 * under the pool's object, and Get brings back the one that was put first. Destroyed objects go at
 * an engine step, so the tests step before they look at a Ref.
 */
#include "core/ObjectPoolManager.h"

#include "EngineTest.h"
#include "TestPackage.h"

namespace {

class ObjectPoolManagerTest : public EngineTest {
  protected:
    TestPackage package{{{"a.prefab", R"(<Object name="a"/>)"}, {"b.prefab", "<Object/>"}}};
    std::shared_ptr<const Prefab> a = LoadAsset<Prefab>("a.prefab"), b = LoadAsset<Prefab>("b.prefab");
    ObjectPoolManager* pools = Object::Make("pools")->Add<ObjectPoolManager>();
};

TEST_F(ObjectPoolManagerTest, HandsOutTheOldestCopyElseANewOne) {
    pools->Create("gulls", a, 2);
    Ref<Object> copies[] = {pools->Get("gulls"), pools->Get("gulls"), pools->Get("gulls")};
    EXPECT_EQ(copies[0]->name, "a");
    EXPECT_EQ(copies[0]->Parent(), &Engine::Instance().Scene());
    for (auto& copy : copies) pools->Put("gulls", copy.get());
    EXPECT_FALSE(copies[0]->IsActive());
    EXPECT_EQ(copies[0]->Parent(), pools->object);
    Engine::Instance().Step(0);
    EXPECT_FALSE(copies[2]);  // there was no room for it

    EXPECT_EQ(pools->Get("gulls"), copies[0].get());
    EXPECT_TRUE(copies[0]->IsActive());
    // This copy is destroyed while it lies in the pool. Get must pass over it and make a new one.
    Destroy(copies[1].get());
    Engine::Instance().Step(0);
    EXPECT_NE(pools->Get("gulls"), nullptr);
}

TEST_F(ObjectPoolManagerTest, ASmallerPoolKeepsTheOldest) {
    auto* pool = pools->Create("gulls", a);
    Ref<Object> copies[] = {pool->Get(), pool->Get(), pool->Get()};
    for (auto& copy : copies) pool->Put(copy.get());
    // Of three copies put back, shrinking to one drops the newer two.
    pools->SetPoolCapacity("gulls", 1);
    Engine::Instance().Step(0);
    EXPECT_TRUE(copies[0] && !copies[1] && !copies[2]);
    EXPECT_EQ(pool->Count(), 1);
    pools->ClearAll();
    Engine::Instance().Step(0);
    EXPECT_FALSE(copies[0]);
    EXPECT_EQ(pools->GetPool("gulls"), nullptr);
}

TEST_F(ObjectPoolManagerTest, ANameStandsForOneTemplate) {
    auto* pool = pools->Create("gulls", a);
    EXPECT_EQ(pools->Create("gulls", a), pool);
    // The first template stays: the clash is logged and the existing pool is returned.
    ExpectError("不同的预制体使用了相同的对象池名字：gulls");
    EXPECT_EQ(pools->Create("gulls", b), pool);
    // Three errors are expected from the four calls below that name an unknown pool.
    for (int i = 0; i < 3; ++i) ExpectError("对象池不存在：fish");
    EXPECT_EQ(pools->Get("fish"), nullptr);
    pools->Put("fish", Object::Make("fish"));
    pools->SetPoolCapacity("fish", 1);
    pools->Clear("fish");
}

TEST_F(ObjectPoolManagerTest, APoolWithoutItsParentTakesNothing) {
    Object* parent = Object::Make("parent");
    SceneObjectPool pool(a, parent);
    Destroy(parent);
    Engine::Instance().Step(0);
    Ref<Object> copy = pool.Get();
    // With the parent destroyed there is nowhere to keep the copy, so Put leaves it active and
    // uncounted.
    pool.Put(copy.get());
    EXPECT_EQ(pool.Count(), 0);
    EXPECT_TRUE(copy->IsActive());
}

}  // namespace
