using JetBrains.Annotations;

namespace Tallbrook.Social;

/// <summary>The rules for a name that the player chooses for himself.</summary>
public static class UserNameValidator
{
    public static ValidationResult Validate(string? userName, ValidationSettings settings)
    {
        ValidationResult result = NameValidator.Validate(userName, settings);
        return result.IsValid && IsReserved(userName!) ? new ValidationResult(false, "Name cannot start with\n\"player\".") : result;
    }

    /// <inheritdoc cref="NameValidator.IsLengthLessThan"/>
    [PublicAPI]
    public static bool IsLengthLessThan(string userName, int length, bool ignoreSpace) => NameValidator.IsLengthLessThan(userName, length, ignoreSpace);

    /// <summary>So the backend calls those who have no name yet.</summary>
    internal static bool IsReserved(string userName) => userName.StartsWith("player", StringComparison.OrdinalIgnoreCase);
}
