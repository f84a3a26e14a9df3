using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

/// <summary>The pictures that players choose for themselves. Profiles store the index, so the order must stay.</summary>
public static class Avatars
{
    private static readonly string[] s_names = ["otter", "fox", "rabbit", "bear", "frog", "owl", "cat", "duck", "badger", "pig", "mouse", "beaver"];

    public static int Count => s_names.Length;

    /// <summary>The first one for an index that is unknown, as it may come from another player.</summary>
    public static Sprite Get(int index) => Kit.GetSprite("avatars/" + s_names[index >= 0 && index < Count ? index : 0]);

    /// <param name="frame">"frame", "frame_gold" or "frame_chosen".</param>
    /// <returns>The picture, whose only child is the frame.</returns>
    public static UiImage AddAvatar(this Transform parent, int index, float size, Vector2 place = default, string frame = "frame")
    {
        UiImage picture = parent.AddIcon(Get(index).Name, size, place);
        picture.Transform.AddIcon("avatars/" + frame, size);
        return picture;
    }
}
