/*
 * Checks that dynamite stands on the board from the start and that each of its eight pieces has a
 * colour that the level draws.
 */
using System.Text.Json;

namespace Tallbrook.Board.Model.Levels;

internal sealed class DynamiteRules() : ObstacleRules("DynamiteObstacle")
{
    private const int PieceCount = 8;

    public override bool CanComeLate => false;

    public override Layer? Layer => Model.Layer.Foreground;

    public override BoardFlags RequiredFlags => Static | HitOnce;

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        foreach (PlacedItem dynamite in placed)
        {
            JsonElement chains = dynamite.Item.FindComponent(Component)!.Value.GetProperty("Chains");
            // Only the last segment of each path is kept, because it is compared with the chains'
            // names.
            string[] pieces = [.. chains.EnumerateArray().Select(chain => Path.GetFileName(chain.GetString()!))];
            if (pieces.Length != PieceCount)
                throw dynamite.Fault($"\"{dynamite.Item.Name}\" needs {PieceCount} pieces.");
            // Colors comes from the tile groups alone, so a colour that is merely placed doesn't
            // count.
            if (pieces.FirstOrDefault(piece => !level.Colors.Any(color => color.Name == piece)) is { } lacking)
                throw dynamite.Fault($"\"{dynamite.Item.Name}\" needs the colour {lacking}.");
        }
    }
}
