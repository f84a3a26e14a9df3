/*
 * Carries the form for a new team to the backend: the caller fills in the properties and calls
 * Validate, since Teams.CreateTeamAsync sends the form without checking it, and ToDictionary
 * writes the fields under the backend's names.
 */
using JetBrains.Annotations;

namespace Tallbrook.Social;

/// <summary>What the player fills in to found a team.</summary>
public sealed class TeamCreationData : IFirebaseFunctionInput
{
    private static readonly ValidationSettings s_nameRules = new(6, 32, IgnoreSpace: true, CanContainSpecialCharacters: false);

    public string? Name { get; set; }

    public string? Description { get; set; } = "";

    public string? Picture { get; set; }

    public TeamPrivacy Privacy { get; set; }

    public int MinLevel { get; set; }

    /// <summary>
    /// Private becomes "private", the same in every culture.
    /// </summary>
    public string PrivacyString => Privacy.ToString().ToLowerInvariant();

    public void ToDictionary(Dictionary<string, object?> dict)
    {
        dict["name"] = Name;
        dict["description"] = Description;
        dict["picture"] = Picture;
        dict["privacy"] = PrivacyString;
        dict["min_level"] = MinLevel;
    }

    /// <summary>A valid form with a negative level gets level 0.</summary>
    [PublicAPI]
    public bool Validate()
    {
        // A rejected form is left as it was: a level of -3 stays -3.
        if (!NameValidator.Validate(Name, s_nameRules).IsValid || ProfanityChecker.IsMatch(Description))
            return false;
        MinLevel = Math.Max(MinLevel, 0);
        return true;
    }
}
