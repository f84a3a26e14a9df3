/*
 * One shared flag is enough: 3 against 6 shares 2, so true; None matches nothing.
 */
namespace Tallbrook.Board.Events;

public static class DamageResultExtensions
{
    public static bool ContainsAny(this DamageResult result, DamageResult other) => (result & other) != 0;
}
