/*
 * Keeps dynamite on the foreground from the start of a level, and checks that each of its pieces
 * has a colour the level uses.
 */
using Tallbrook.Board.Model;

namespace Tallbrook.ContentBuilder.Levels;

internal sealed class DynamiteRules() : ObstacleRules("DynamiteObstacle")
{
    private const int PieceCount = 8;

    public override bool CanComeLate => false;

    public override Layer? Layer => Board.Model.Layer.Foreground;

    public override BoardFlags RequiredFlags => Static | HitOnce;

    public override void Check(LevelDraft level, IReadOnlyList<PlacedItem> placed)
    {
        // Tile group 0 holds the level's colours. Their ids become chain names here, because the
        // pieces are compared by name.
        HashSet<string> colors = [.. level.Level.TileGroups![0].Items.Select(color => level.Items.Find(color.ItemId)!.Chain.Name)];
        foreach (PlacedItem dynamite in placed)
        {
            // The component lists its chains as paths, of which only the last part is the name.
            string[] pieces = [.. dynamite.Item.FindComponent(Component)!.Value.GetProperty("Chains").EnumerateArray().Select(chain => Path.GetFileName(chain.GetString()!))];
            if (pieces.Length != PieceCount)
                throw dynamite.Row.Fault($"\"{dynamite.Item.Name}\" needs {PieceCount} pieces.");
            if (pieces.FirstOrDefault(piece => !colors.Contains(piece)) is { } lacking)
                throw dynamite.Row.Fault($"\"{dynamite.Item.Name}\" needs the colour {lacking}.");
        }
    }
}
