/*
 * Stores a value only when it differs, so that a setter can skip the work that follows a change.
 */
namespace Tallbrook.Ui;

public static class SetPropertyUtility
{
    /// <returns>Whether the value was another one.</returns>
    public static bool SetStruct<T>(ref T current, T newValue)
        where T : struct
    {
        if (EqualityComparer<T>.Default.Equals(current, newValue))
            return false;
        current = newValue;
        return true;
    }
}
