/*
 * Lets a macro repeat itself: each scan leaves a call that the next scan expands.
 */
#pragma once
// FOR_EACH(macro, a, b, …) writes macro(a) macro(b) …

#define FOR_EACH_SCAN(...) FOR_EACH_SCAN3(FOR_EACH_SCAN3(FOR_EACH_SCAN3(FOR_EACH_SCAN3(__VA_ARGS__))))
// Each level multiplies the scans by four; their number limits the list's length.
#define FOR_EACH_SCAN3(...) FOR_EACH_SCAN2(FOR_EACH_SCAN2(FOR_EACH_SCAN2(FOR_EACH_SCAN2(__VA_ARGS__))))
#define FOR_EACH_SCAN2(...) FOR_EACH_SCAN1(FOR_EACH_SCAN1(FOR_EACH_SCAN1(FOR_EACH_SCAN1(__VA_ARGS__))))
#define FOR_EACH_SCAN1(...) __VA_ARGS__
#define FOR_EACH(macro, ...) __VA_OPT__(FOR_EACH_SCAN(FOR_EACH_NEXT(macro, __VA_ARGS__)))
// The parentheses come from a macro, so FOR_EACH_AGAIN isn't expanded until the next scan.
#define FOR_EACH_NEXT(macro, first, ...) macro(first) __VA_OPT__(FOR_EACH_AGAIN FOR_EACH_PARENS(macro, __VA_ARGS__))
#define FOR_EACH_PARENS ()
#define FOR_EACH_AGAIN() FOR_EACH_NEXT
