/*
 * Builds a one-line text field from a ground picture, a masked window, a hint, the written text
 * and two marks for caret and selection, then hands them to an InputField on the ground. The local
 * functions share these parts: AddMark hangs its marks on the label, which must therefore exist
 * first. The field's Selected and Deselected events both lead to ShowEditing, which swaps the
 * ground's sprite.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

public static partial class Kit
{
    private const float FieldMargin = 30f;
    private const float FieldIconSize = 70f;
    private const float CaretWidth = 6f;

    /// <summary>Adds a field for one line, whose rim turns green while the player writes in it.</summary>
    /// <param name="icon">Stands at its end, and the text stops before it.</param>
    public static InputField AddInputField(
        this Transform parent, string placeholder, float width = PopupKit.InnerWidth, Vector2 place = default, string? icon = null)
    {
        // Room kept free at the right: 30 without an icon, 70 + 36 = 106 with one. The icon's
        // middle lies 62 from the edge, so it reaches at most 97 inward and stays clear of the
        // text.
        float end = icon is null ? FieldMargin : FieldIconSize + (1.2f * FieldMargin);
        UiImage ground = parent.AddImage("ui/field", place, new Vector2(width, 124f));
        ground.SceneObject.Name = placeholder;
        RectTransform window = ground.Transform.AddArea("Window", new Padding(FieldMargin, end, 8f, 4f));
        window.SceneObject.AddComponent<RectMask>();
        UiText hint = AddLine(placeholder, TextLook.Body with { Color = TextLook.Brown.WithAlpha(0.5f) });
        UiText label = AddLine("", TextLook.Number);
        // Shows what the player types as it stands, instead of reading tags in it as markup.
        label.Layout.IsRich = false;
        if (icon is not null)
            ground.Transform.AddIcon(icon, FieldIconSize).Pin(Alignment.Right, -62f, -2f);
        (UiImage selection, UiImage caret) = (AddMark(Color.FromHex("#2c80e6").WithAlpha(0.3f)), AddMark(TextLook.Brown));
        InputField field = ground.SceneObject.AddComponent<InputField>(f =>
        {
            f.Label = label;
            f.Placeholder = hint;
            f.Caret = caret;
            f.Selection = selection;
        });
        field.Selected.Add(() => ShowEditing(true));
        field.Deselected.Add(() => ShowEditing(false));
        return field;

        UiText AddLine(string text, TextLook look)
        {
            UiText line = window.AddText(text, look, width: width - FieldMargin - end - CaretWidth);
            // With its pivot on the left edge, the pinned line starts at the window's edge instead
            // of being centred on it.
            line.RectTransform.Pivot = new Vector2(0f, 0.5f);
            line.Alignment = Alignment.Left;
            // AddText turns automatic sizing on for any line with a width. Off again, the letters
            // keep their size and the window's mask cuts off what is too long.
            line.Layout.IsAutoSized = false;
            return line.Pin(Alignment.Left);
        }

        UiImage AddMark(Color color)
        {
            UiImage mark = label.Transform.AddImage("ui/white", Vector2.Zero, new Vector2(CaretWidth, 68f)).Pin(Alignment.Left);
            mark.Color = color;
            return mark;
        }

        void ShowEditing(bool isEditing)
        {
            hint.SceneObject.SetActive(!isEditing);
            ground.Sprite = GetSprite(isEditing ? "ui/field_editing" : "ui/field");
        }
    }
}
