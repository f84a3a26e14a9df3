/*
 * Checks a name against length, character and profanity rules and answers with the first one
 * broken, as a message for the player. ValidationSettings carries the limits, and an empty message
 * is what marks a name as valid.
 */
using System.Text.RegularExpressions;

namespace Tallbrook.Social;

/// <param name="IgnoreSpace">Spaces don't count toward the lengths.</param>
public readonly record struct ValidationSettings(int MinLength, int MaxLength, bool IgnoreSpace, bool CanContainSpecialCharacters)
{
    public static ValidationSettings UserName => new(3, 16, IgnoreSpace: true, CanContainSpecialCharacters: false);
}

/// <param name="Message">For the player; empty for a valid name.</param>
public readonly record struct ValidationResult(bool IsValid, string Message);

/// <summary>The rules for all names, of players and of teams.</summary>
public static partial class NameValidator
{
    public const string SpecialCharactersMessage = "User name should not\ncontain special characters.";

    /// <summary>
    /// Matches one character that is not an ASCII letter, a digit or a space, so "é" counts as
    /// special.
    /// </summary>
    [GeneratedRegex("[^a-zA-Z0-9 ]")]
    private static partial Regex SpecialCharacterRegex { get; }

    public static ValidationResult Validate(string? userName, ValidationSettings settings)
    {
        // The first matching arm wins. Null must be caught first, because the length arms read the
        // string. With the UserName settings "a b" counts as 2 and is too short; 16 letters pass,
        // 17 don't.
        string message = userName switch
        {
            null or "" => "User name should not\nbe empty.",
            _ when IsLengthLessThan(userName, settings.MinLength, settings.IgnoreSpace) => $"Type at least {settings.MinLength} characters.",
            _ when !IsLengthLessThan(userName, settings.MaxLength + 1, settings.IgnoreSpace) =>
                $"User name must be\nless than {settings.MaxLength} characters.",
            _ when !settings.CanContainSpecialCharacters && SpecialCharacterRegex.IsMatch(userName) => SpecialCharactersMessage,
            _ when ProfanityChecker.IsMatch(userName) => "Name is invalid!",
            _ => "",
        };
        return new ValidationResult(message.Length == 0, message);
    }

    public static bool IsLengthLessThan(string userName, int length, bool ignoreSpace) =>
        userName.Length - (ignoreSpace ? userName.AsSpan().Count(' ') : 0) < length;
}
