using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

/// <summary>Makes the parts that screens are put together from. Places are relative to the middle of the parent.</summary>
internal static class UiParts
{
    // White text with an outline in the darkest tone of what it stands on.
    public static readonly Material OnBlue = MakeOutlined("#123a7e");
    public static readonly Material OnGreen = MakeOutlined("#0f5423");
    public static readonly Material OnRed = MakeOutlined("#7c0d2c");
    public static readonly Material OnViolet = MakeOutlined("#35157a");
    public static readonly Material OnGrey = MakeOutlined("#4b5970");
    public static readonly Material OnCream = MakeOutlined("#8a4a1c");

    public static readonly Color NightBlue = Color.FromHex("#162a50");
    public static readonly Color Cream = Color.FromHex("#f4dcae");

    public static Canvas AddCanvas(string name, Camera camera, Transform? parent = null)
    {
        SceneObject root = new(name, parent, isRect: true);
        return root.AddComponent<Canvas>(c =>
        {
            c.Camera = camera;
            c.SortingLayer = GameLayers.MainCanvas;
        });
    }

    public static RectTransform AddRect(this Transform parent, string name, Vector2 place, Vector2 size)
    {
        RectTransform rect = new SceneObject(name, parent, isRect: true).RectTransform;
        rect.SizeDelta = size;
        rect.AnchoredPosition = place;
        return rect;
    }

    /// <summary>Adds a sprite in the size at which it was drawn.</summary>
    public static UiImage AddImage(this Transform parent, string sprite, Vector2 place, float scale = 1f)
    {
        UiImage image = parent.AddImage(sprite, place, Vector2.Zero);
        image.SetNativeSize();
        image.Transform.LocalScale = new Vector3(scale, scale, 1f);
        return image;
    }

    /// <summary>Adds a sprite in any size; one with a border keeps the width of its edges.</summary>
    public static UiImage AddImage(this Transform parent, string sprite, Vector2 place, Vector2 size)
    {
        Sprite drawing = EngineHost.Current.Assets.Get<Sprite>(sprite);
        return parent.AddRect(drawing.Name[(drawing.Name.LastIndexOf('/') + 1)..], place, size).SceneObject.AddComponent<UiImage>(i =>
        {
            i.Sprite = drawing;
            i.Kind = drawing.Border == default ? ImageKind.Simple : ImageKind.Sliced;
        });
    }

    /// <summary>Adds the shadow of a rectangle that will cover its middle.</summary>
    public static void AddShadow(this Transform parent, Vector2 size, float reach, float drop)
    {
        UiImage shadow = parent.AddImage("ui/shadow", new Vector2(0f, -drop), size + new Vector2(2f * reach));
        shadow.Kind = ImageKind.SlicedHollow;
        shadow.IsPointerTarget = false;
    }

    public static UiText AddText(this Transform parent, string text, Vector2 place, float fontSize, Material look)
    {
        RectTransform rect = parent.AddRect("Text", place, new Vector2(0f, fontSize));
        return rect.SceneObject.AddComponent<UiText>(t =>
        {
            t.Layout.Font = EngineHost.Current.Assets.Get<Font>("display");
            t.Layout.IsWrapped = false;
            t.FontSize = fontSize;
            t.Material = look;
            t.Text = text;
        });
    }

    /// <summary>Adds a slab; what is put on its <see cref="Button.Content"/> sinks with it.</summary>
    public static Button AddButton(this Transform parent, string look, Vector2 place, Vector2 size)
    {
        ButtonLook slab = EngineHost.Current.Assets.Get<ButtonLook>("look/" + look);
        UiImage image = parent.AddImage(slab.Normal!.Name, place, size);
        RectTransform content = image.Transform.AddRect("Content", Vector2.Zero, Vector2.Zero);
        return image.SceneObject.AddComponent<SoundingButton>(b =>
        {
            b.Slab = image;
            b.Content = content;
            b.Look = slab;
        });
    }

    private static Material MakeOutlined(string outline)
    {
        Material material = new(Shaders.Text);
        material.Set(ShaderProperty.Id("_OutlineColor"), Color.FromHex(outline));
        material.Set(ShaderProperty.Id("_OutlineWidth"), 0.5f);
        material.Set(ShaderProperty.Id("_UnderlayColor"), Color.FromHex(outline));
        material.Set(ShaderProperty.Id("_UnderlayOffsetY"), -0.4f);
        return material;
    }
}
