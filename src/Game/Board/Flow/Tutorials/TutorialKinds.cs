/*
 * Turns a level's tutorial entry into a ready object. Create looks the entry's type up in a table
 * of factories keyed by class name, makes an empty tutorial, drops the JSON settings it can't
 * take, and lets the engine's data loader fill in the rest. The table is built once and only read
 * afterwards.
 */
using System.Reflection;
using System.Text.Json.Nodes;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Board.Flow;

/// <summary>The tutorials that a level can ask for.</summary>
internal static class TutorialKinds
{
    private const BindingFlags OwnMembers = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// The key is the class name, so renaming a class breaks levels that name it, and a new kind
    /// can't be created until it is listed here.
    /// </summary>
    private static readonly Dictionary<string, Func<Tutorial>> s_kinds = new([
        Kind<MatchTutorial>(),
        Kind<ForceInteractionDynamicTutorial>(),
        Kind<ForceSlotInteractionDynamicTutorial>(),
        Kind<GoalTutorial>(),
        Kind<HighlightAllWithChainIdTutorial>(),
        Kind<HighlightIconWithTemplateIdTutorial>(),
        Kind<HighlightSlotsTutorial>(),
        Kind<HammerPowerUpTutorial>(),
        Kind<GunPowerUpTutorial>(),
        Kind<HydrantPowerUpTutorial>(),
        Kind<TrainPowerUpTutorial>(),
        Kind<ZeplinPowerUpTutorial>(),
        Kind<CauldronPowerUpTutorial>(),
    ]);

    /// <summary>Settings that the kind doesn't have are ignored, so that older games can play newer levels.</summary>
    /// <exception cref="ArgumentException">There is no such kind.</exception>
    public static Tutorial Create(TutorialEntry entry)
    {
        if (!s_kinds.TryGetValue(entry.Type, out Func<Tutorial>? create))
            throw new ArgumentException($"There is no kind of tutorial \"{entry.Type}\".", nameof(entry));
        Tutorial tutorial = create();
        JsonObject settings = string.IsNullOrWhiteSpace(entry.JsonData) ? [] : JsonNode.Parse(entry.JsonData)!.AsObject();
        // Loops over a copy, since removing from the object while enumerating it would throw.
        foreach ((string name, JsonNode? value) in settings.ToArray())
        {
            if (!IsSetting(tutorial, name) || IsForeignReference(name, value))
                settings.Remove(name);
        }

        EngineHost.Current.Data.Fill(tutorial, settings.ToJsonString(), $"tutorial {entry.Name}");
        // Comes after the fill, so the entry's name wins over one in the settings.
        tutorial.Name = tutorial.AnalyticsName = entry.Name;
        return tutorial;
    }

    private static KeyValuePair<string, Func<Tutorial>> Kind<T>()
        where T : Tutorial, new() => new(typeof(T).Name, static () => new T());

    /// <summary>Some levels store these as objects of the tool that wrote them. A tutorial works without.</summary>
    private static bool IsForeignReference(string name, JsonNode? value) =>
        name is nameof(Tutorial.Image) or nameof(Tutorial.Prefab) && value is JsonObject;

    /// <summary>
    /// Reflection leaves out private members of base classes, so only the kind's own private
    /// members can count as settings.
    /// </summary>
    private static bool IsSetting(Tutorial tutorial, string name) =>
        tutorial.GetType().GetMembers(OwnMembers).Any(member => member.Name == name && member.IsDefined(typeof(DesignerAttribute)));
}
