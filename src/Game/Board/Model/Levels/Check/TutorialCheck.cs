/*
 * Checks each tutorial of a level and throws a LevelFaultException at the first fault. Run parses
 * a tutorial's settings with Read, passes them to FindFault to judge its kind and its way to end,
 * and then looks among the cells of FindCells for one that IsOnBoard refuses. Nothing is kept
 * between calls, and the level is only read.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Tallbrook.Board.Model.Levels;

/// <summary>Refuses tutorials that the player couldn't get out of.</summary>
internal static class TutorialCheck
{
    /// <summary>
    /// These need TapToSkip or a timer to end. FindFault returns before it looks at PauseGameLoop,
    /// so they may pause the board.
    /// </summary>
    private static readonly string[] s_shownKinds =
        ["GoalTutorial", "HighlightAllWithChainIdTutorial", "HighlightIconWithTemplateIdTutorial", "HighlightSlotsTutorial"];

    /// <summary>
    /// These end through play, so FindFault refuses them when they pause the game loop.
    /// </summary>
    private static readonly string[] s_playedKinds = ["MatchTutorial", "ForceInteractionDynamicTutorial", "ForceSlotInteractionDynamicTutorial"];

    /// <summary>What locks each, and the setting that aims it.</summary>
    private static readonly Dictionary<string, (LevelFlags Lock, string? Aim)> s_powerUpKinds = new()
    {
        ["HammerPowerUpTutorial"] = (LevelFlags.DisableHammerPowerUp, "Target"),
        ["GunPowerUpTutorial"] = (LevelFlags.DisableGunPowerUp, "Target"),
        ["TrainPowerUpTutorial"] = (LevelFlags.DisableTrainPowerUp, "TargetRow"),
        ["HydrantPowerUpTutorial"] = (LevelFlags.DisableHydrantPowerUp, "TargetColumn"),
        ["CauldronPowerUpTutorial"] = (LevelFlags.DisableCauldronPowerUp, null),
        ["ZeplinPowerUpTutorial"] = (LevelFlags.DisableZeplinPowerUp, null),
    };

    public static void Run(LevelV2 level)
    {
        foreach (TutorialEntry tutorial in level.Tutorials ?? [])
        {
            // Blank settings become an empty object, so the kind is still checked.
            JsonObject settings = Read(tutorial);
            if (FindFault(level, tutorial.Type, settings) is { } fault)
                throw new LevelFaultException(fault, tutorial);
            // The message prints the raw values, so a coordinate that is absent shows as nothing
            // although it was checked as 0.
            if (FindCells(settings).FirstOrDefault(cell => !IsOnBoard(level, cell)) is { } stray)
                throw new LevelFaultException($"The board has no cell {stray["X"]},{stray["Y"]}.", tutorial);
        }
    }

    private static JsonObject Read(TutorialEntry tutorial)
    {
        try
        {
            // The text "null" parses to a null node and a list is no object; both throw here and
            // end in the catch below.
            return string.IsNullOrWhiteSpace(tutorial.JsonData)
                ? []
                : JsonNode.Parse(tutorial.JsonData) as JsonObject ?? throw new JsonException("An object is expected.");
        }
        catch (JsonException)
        {
            throw new LevelFaultException($"The settings of the tutorial \"{tutorial.Name}\" can't be read.", tutorial);
        }
    }

    private static string? FindFault(LevelV2 level, string kind, JsonObject settings)
    {
        // Only a JSON true counts; the string "true" or the number 1 doesn't.
        bool IsOn(string name) => settings[name]?.GetValueKind() == JsonValueKind.True;
        // TryGetValue throws on a null key, so a missing kind is looked up as "" and ends as
        // unknown.
        bool isPowerUp = s_powerUpKinds.TryGetValue(kind ?? "", out (LevelFlags Lock, string? Aim) powerUp);
        // ExitAfter has to be a number above 0: 2.5 ends the tutorial, while 0, -1 or "2.5"
        // doesn't.
        bool hasTimer = settings["ExitAfter"] is JsonValue timer && timer.TryGetValue(out float seconds) && seconds > 0f;
        if (s_shownKinds.Contains(kind))
            return IsOn("TapToSkip") || hasTimer ? null : "Without TapToSkip or ExitAfter it never ends.";
        if (!isPowerUp && !s_playedKinds.Contains(kind))
            return $"There is no kind of tutorial \"{kind}\".";
        if (IsOn("PauseGameLoop"))
            return "It waits for a board that it has paused.";
        // With DisableGunPowerUp set, 2 & 2 isn't 0 and the gun's tutorial is refused. A null Aim,
        // as for the cauldron, asks for no target.
        return isPowerUp && ((level.Flags & powerUp.Lock) != 0 || (powerUp.Aim is not null && settings[powerUp.Aim] is null))
            ? "The power-up is locked in this level, or has no target."
            : null;
    }

    /// <summary>Cells stand alone or in lists of slots.</summary>
    private static IEnumerable<JsonObject> FindCells(JsonObject settings) => settings
        .Select(setting => setting.Value)
        .OfType<JsonObject>()
        .SelectMany(value => value["Slots"] is JsonArray slots ? slots.OfType<JsonObject>() : [value])
        .Where(value => value.ContainsKey("X") || value.ContainsKey("Y"));

    /// <summary>
    /// A slot's index is x + y * Width: at width 9, cell 2,3 is slot 29. The bounds come first, as
    /// X 9 would otherwise hit the next row. As uint, -1 becomes 4294967295 and fails the same
    /// test. Fall-through slots are refused too.
    /// </summary>
    private static bool IsOnBoard(LevelV2 level, JsonObject cell) =>
        ReadNumber(cell["X"]) is var x && ReadNumber(cell["Y"]) is var y
        && (uint)x < (uint)level.Width && (uint)y < (uint)level.Height
        && level.Shape![x + (y * level.Width)] == LevelShapeEntry.Enabled;

    /// <returns>0 for what isn't there, -1 for what is no whole number.</returns>
    private static int ReadNumber(JsonNode? value) => value is null ? 0 : value is JsonValue number && number.TryGetValue(out int whole) ? whole : -1;
}
