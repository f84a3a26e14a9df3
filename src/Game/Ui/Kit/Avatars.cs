using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

/// <summary>The pictures that players choose for themselves. Profiles store the index, so the order must stay.</summary>
public static class Avatars
{
    private static readonly string[] s_names = ["otter", "fox", "rabbit", "bear", "frog", "owl", "cat", "duck", "badger", "pig", "mouse", "beaver"];

    private static readonly Color[] s_letterColors =
        [.. new[] { "#f062b4", "#3d9bf5", "#35b364", "#ff9a2e", "#9d6bf2", "#f2555f", "#22b8b0" }.Select(Color.FromHex)];

    public static int Count => s_names.Length;

    /// <summary>The first one for an index that is unknown, as it may come from another player.</summary>
    public static Sprite Get(int index) => Kit.GetSprite("avatars/" + s_names[index >= 0 && index < Count ? index : 0]);

    /// <summary>Of the tile that bears a name's first letter in place of a picture.</summary>
    public static Color GetLetterColor(string? name) => s_letterColors[name is [char first, ..] ? char.ToUpperInvariant(first) % s_letterColors.Length : 0];

    /// <param name="frame">"frame", "frame_gold" or "frame_chosen".</param>
    /// <returns>The picture, whose only child is the frame.</returns>
    public static UiImage AddAvatar(this Transform parent, int index, float size, Vector2 place = default, string frame = "frame")
    {
        UiImage picture = parent.AddIcon(Get(index).Name, size, place);
        picture.Transform.AddIcon("avatars/" + frame, size);
        return picture;
    }
}
