using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Platform;

namespace Tallbrook.Ui;

/// <summary>
/// Makes what screens are put together from. Sizes are in units of a canvas 1125 wide; a place counts from the middle of
/// the parent, y upward, and may be left out in rows and columns.
/// </summary>
public static partial class Kit
{
    public static readonly Color Dim = Color.FromHex("#0e1c44").WithAlpha(0.8f);

    /// <summary>What full pages stand on.</summary>
    public static readonly Color PageBlue = Color.FromHex("#1c4588");

    public static Sprite GetSprite(string name) => EngineHost.Current.Assets.Get<Sprite>(name);

    public static void Play(string sound) => GlobalAudio.Instance.PlayOneShot(EngineHost.Current.Assets.Get<AudioClip>(sound));

    /// <param name="keepsState">Goes on where it was after the part has been switched off.</param>
    public static Animator AddAnimator(this Component part, string controller, bool keepsState = false) =>
        part.SceneObject.AddComponent<Animator>(a =>
        {
            a.Controller = EngineHost.Current.Assets.Get<AnimatorController>(controller);
            a.KeepsStateWhenInactive = keepsState;
        });

    /// <summary>Adds a canvas that fills the view and finds its camera by itself.</summary>
    /// <param name="order">See <see cref="CanvasOrder"/>.</param>
    public static Canvas AddScreen(this Transform? parent, string name, int order, bool isActive = true)
    {
        SceneObject root = new(name, parent, isRect: true, isActive: false) { Layer = parent?.SceneObject.Layer ?? 0 };
        root.RectTransform.SizeDelta = new Vector2(Canvas.ReferenceWidth, 2000f);
        Canvas canvas = root.AddComponent<Canvas>(c => c.SortApart(GameLayers.MainCanvas, order));
        root.AddComponent<ScreenCamera>();
        root.SetActive(isActive);
        return canvas;
    }

    /// <summary>Adds an empty rect that fills its parent.</summary>
    public static RectTransform AddArea(this Transform parent, string name, Padding margin = default) =>
        parent.AddRect(name, Vector2.Zero, Vector2.Zero).Stretch(margin);

    /// <summary>Fills the parent with a colour. A clear one still catches the pointer.</summary>
    public static UiImage AddFill(this Transform parent, Color color)
    {
        UiImage fill = parent.AddImage("ui/white", Vector2.Zero, Vector2.Zero).Stretch().OutsideLayout();
        fill.Color = color;
        return fill;
    }

    /// <summary>Adds a sprite whose longer side measures the size.</summary>
    public static UiImage AddIcon(this Transform parent, string sprite, float size, Vector2 place = default)
    {
        Vector2 drawn = GetSprite(sprite).Size;
        return parent.AddImage(sprite, place, drawn * size / Math.Max(drawn.X, drawn.Y));
    }

    /// <summary>Adds one line.</summary>
    /// <param name="width">With it, the text shrinks until it fits; without, the rect is as wide as the text.</param>
    public static UiText AddText(this Transform parent, string text, TextLook look, Vector2 place = default, float width = 0f)
    {
        UiText line = parent.AddText(text, place, look.Size, look.Material);
        line.RectTransform.SizeDelta = new Vector2(width, look.Size * 1.4f);
        line.Layout.Font = EngineHost.Current.Assets.Get<Font>(look.Font);
        line.Color = look.Color;
        if (width > 0f)
        {
            line.Layout.IsAutoSized = true;
            (line.Layout.MinFontSize, line.Layout.MaxFontSize) = (look.Size / 3f, look.Size);
        }
        else
        {
            line.SceneObject.AddComponent<SizeFitter>(f => f.HorizontalFit = SizeFit.PreferredSize);
        }

        return line;
    }

    /// <summary>Adds text that breaks into lines and is as high as they are.</summary>
    public static UiText AddParagraph(this Transform parent, string text, TextLook? look = null, Vector2 place = default, float width = PopupKit.InnerWidth)
    {
        UiText paragraph = parent.AddText(text, look ?? TextLook.Body, place, width);
        paragraph.Layout.IsAutoSized = false;
        paragraph.Layout.IsWrapped = true;
        paragraph.SceneObject.AddComponent<SizeFitter>(f => f.VerticalFit = SizeFit.PreferredSize);
        return paragraph;
    }

    /// <summary>Adds a rect that lines up its children from left to right and is as large as they are.</summary>
    public static RectTransform AddRow(this Transform parent, float spacing = 24f, Vector2 place = default) =>
        parent.AddGroup<HorizontalLayoutGroup>("Row", spacing, place);

    /// <summary>Adds a rect that lines up its children from top to bottom and is as large as they are.</summary>
    public static RectTransform AddColumn(this Transform parent, float spacing = 24f, Vector2 place = default) =>
        parent.AddGroup<VerticalLayoutGroup>("Column", spacing, place);

    /// <summary>Adds a list that fills its parent; what is put into its <see cref="ScrollView.Content"/> lines up from the top.</summary>
    public static ScrollView AddScrollList(this Transform parent, float spacing = 24f, Padding padding = default)
    {
        RectTransform view = parent.AddArea("List");
        view.SceneObject.AddComponent<UiImage>(i => i.Color = default);
        view.SceneObject.AddComponent<RectMask>();
        RectTransform content = view.AddRect("Content", Vector2.Zero, Vector2.Zero).HangFromTop();
        content.LineUp(spacing, padding);
        return view.SceneObject.AddComponent<ScrollView>(s => s.Content = content);
    }

    /// <summary>Makes a column of the rect: it keeps its width and becomes as high as its children need.</summary>
    public static RectTransform LineUp(this RectTransform rect, float spacing, Padding padding = default)
    {
        rect.SceneObject.AddComponent<VerticalLayoutGroup>(g =>
        {
            g.Spacing = spacing;
            g.Padding = padding;
            g.Alignment = Alignment.Top;
        });
        rect.SceneObject.AddComponent<SizeFitter>(f => f.VerticalFit = SizeFit.MinSize);
        return rect;
    }

    /// <summary>Hangs the part's middle on an edge or a corner of its parent.</summary>
    public static T Pin<T>(this T part, Alignment anchor, float x = 0f, float y = 0f)
        where T : Component
    {
        RectTransform rect = part.SceneObject.RectTransform;
        rect.AnchorMin = rect.AnchorMax = anchor.ToShare();
        rect.AnchoredPosition = new Vector2(x, y);
        return part;
    }

    /// <summary>Adds empty places side by side, around the parent's middle.</summary>
    public static RectTransform[] AddPlaces(this Transform parent, int count, float pitch, float y = 0f) =>
        [.. Enumerable.Range(0, count).Select(i => parent.AddRect("Place", new Vector2((i - ((count - 1) / 2f)) * pitch, y), Vector2.Zero))];

    /// <summary>Lets the rect hang from the upper edge of its parent, as wide as that.</summary>
    public static RectTransform HangFromTop(this RectTransform rect)
    {
        rect.AnchorMin = Vector2.UnitY;
        rect.AnchorMax = Vector2.One;
        rect.Pivot = new Vector2(0.5f, 1f);
        return rect;
    }

    /// <summary>Lets the part fill its parent.</summary>
    public static T Stretch<T>(this T part, Padding margin = default)
        where T : Component
    {
        RectTransform rect = part.SceneObject.RectTransform;
        rect.Fill();
        (rect.OffsetMin, rect.OffsetMax) = (new Vector2(margin.Left, margin.Bottom), new Vector2(-margin.Right, -margin.Top));
        return part;
    }

    /// <summary>Keeps the row or column that the part lies in from placing it.</summary>
    public static T OutsideLayout<T>(this T part)
        where T : Component
    {
        part.SceneObject.AddComponent<LayoutElement>(e => e.IgnoresLayout = true);
        return part;
    }

    private static RectTransform AddGroup<T>(this Transform parent, string name, float spacing, Vector2 place)
        where T : LayoutGroup, new()
    {
        RectTransform rect = parent.AddRect(name, place, Vector2.Zero);
        rect.SceneObject.AddComponent<T>(g => (g.Spacing, g.Alignment) = (spacing, Alignment.Center));
        rect.SceneObject.AddComponent<SizeFitter>(f => f.HorizontalFit = f.VerticalFit = SizeFit.MinSize);
        return rect;
    }

    private static string NameOf(Enum colour) => colour.ToString().ToLowerInvariant();
}
