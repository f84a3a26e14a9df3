using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>Puts chests and gift boxes together from parts that clips move: "chest", and below it "back", "icons", "body", "lid".</summary>
internal static class ChestParts
{
    /// <returns>The parent for what lies inside.</returns>
    public static RectTransform AddChest(Transform parent, string colour, float size) => Add(parent, $"chests/chest_{colour}", size);

    /// <inheritdoc cref="AddChest"/>
    public static RectTransform AddGiftBox(Transform parent, string colour, float size) => Add(parent, $"chests/gift_{colour}", size);

    private static RectTransform Add(Transform parent, string picture, float size)
    {
        RectTransform chest = parent.AddRect("chest", Vector2.Zero, new Vector2(size));
        AddPart("back").SetActive(false);
        RectTransform icons = chest.AddRect("icons", Vector2.Zero, Vector2.Zero);
        AddPart("body");
        AddPart("lid");
        return icons;

        SceneObject AddPart(string name)
        {
            SceneObject part = chest.AddIcon($"{picture}/{name}", size).SceneObject;
            part.Name = name;
            return part;
        }
    }
}
