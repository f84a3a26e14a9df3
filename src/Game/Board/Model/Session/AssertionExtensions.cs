/*
 * Throws when an item's IsValid is false, so the caller's following code runs only with a valid
 * item.
 */
namespace Tallbrook.Board.Model;

public static class AssertionExtensions
{
    /// <exception cref="InvalidOperationException">The item has been destroyed.</exception>
    public static void MustBeValid(this Item item, string message)
    {
        if (!item.IsValid)
            throw new InvalidOperationException($"InvalidItem -> {message}");
    }
}
