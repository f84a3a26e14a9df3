/*
 * Builds what the player presses: slab and round buttons, medallions, on/off switches and rows of
 * tabs. Pictures become buttons through AsButton, while the slab and round ones come from a
 * general AddButton and are cast. Where a picture depends on a Hue or MedallionGround, its sprite
 * name ends in the lower-case name of the enum member, so renaming a member also needs renamed
 * sprites. The methods fill in Label, Icon or Slab on the button they return, so that callers can
 * change those parts later.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.Ui;

public static partial class Kit
{
    public static readonly Vector2 MainButton = new(600f, 175f);
    public static readonly Vector2 NormalButton = new(400f, 135f);

    /// <summary>For a row of a list or a card.</summary>
    public static readonly Vector2 SmallButton = new(262f, 104f);

    /// <param name="size">That of a <see cref="MainButton"/> unless it is given.</param>
    /// <param name="icon">Stands before the label, as a coin before a price.</param>
    public static SoundingButton AddButton(
        this Transform parent, string label, Hue hue = Hue.Green, Vector2? size = null, Vector2 place = default, string? icon = null)
    {
        Vector2 slab = size ?? MainButton;
        // This overload returns a more general type. The cast throws if the button made there is
        // not a SoundingButton.
        SoundingButton button = (SoundingButton)parent.AddButton("button_" + NameOf(hue), place, slab);
        button.SceneObject.Name = label;
        // Letters grow with the slab: a height of 175 gives size 77, one of 104 about 46.
        TextLook look = TextLook.Label.On(hue).Sized(slab.Y * 0.44f);
        Vector2 face = new(0f, 8f);
        if (icon is null)
        {
            // Leaves 28 units free on either side, so a slab 600 wide has 544 for its text. A
            // longer label shrinks, to a third of its size at the least.
            button.Label = button.Content!.AddText(label, look, face, slab.X - 56f);
            return button;
        }

        // Here the label gets no width, so it keeps its size and the row grows with it. That
        // centres icon and text as one, but a long label does not shrink to fit the slab.
        RectTransform row = button.Content!.AddRow(slab.Y * 0.08f, face);
        button.Icon = row.AddIcon(icon, slab.Y * 0.5f);
        button.Label = row.AddText(label, look);
        return button;
    }

    public static SoundingButton AddRoundButton(this Transform parent, string icon, Hue hue = Hue.Blue, float size = 104f, Vector2 place = default)
    {
        SoundingButton button = (SoundingButton)parent.AddButton("round_" + NameOf(hue), place, new Vector2(size));
        // At the usual size of 104 the icon measures about 62 and sits about 4 above the middle.
        button.Icon = button.Content!.AddIcon(icon, size * 0.6f, new Vector2(0f, size * 0.04f));
        button.SceneObject.Name = button.Icon.SceneObject.Name;
        return button;
    }

    /// <summary>Adds the red cross, which the escape key presses too.</summary>
    public static SoundingButton AddCloseButton(this Transform parent, Vector2 place = default)
    {
        SoundingButton button = parent.AddIcon("ui/close", 112f, place).AsButton();
        button.AnswersEscape = true;
        return button;
    }

    /// <summary>Makes a button of anything: it shrinks a little while it is pressed.</summary>
    public static SoundingButton AsButton(this Component part) => part.SceneObject.AddComponent<SoundingButton>();

    /// <summary>Adds the round button of an event for the sides of the home screen; badge and countdown go on its transform.</summary>
    public static SoundingButton AddMedallion(this Transform parent, string icon, MedallionGround ground = MedallionGround.Blue, Vector2 place = default)
    {
        SoundingButton button = parent.AddIcon("ui/medallion_" + NameOf(ground), 152f, place).AsButton();
        button.Icon = button.Transform.AddIcon(icon, 104f, new Vector2(0f, 8f));
        button.SceneObject.Name = button.Icon.SceneObject.Name;
        return button;
    }

    /// <summary>Adds an on/off switch for the boolean variable of that name.</summary>
    public static ToggleSwitch AddSwitch(this Transform parent, string variable, Vector2 place = default)
    {
        BoolVariable setting = Variable.Get<BoolVariable>(variable);
        SceneObject root = parent.AddImage("ui/switch_off", place).SceneObject;
        root.Name = variable;
        UiImage mask = root.Transform.AddImage("ui/switch_on", Vector2.Zero);
        mask.Kind = ImageKind.FilledHorizontally;
        UiText on = root.Transform.AddText("On", TextLook.Label.On(Hue.Green).Sized(38f), new Vector2(-42f, 0f));
        UiText off = root.Transform.AddText("Off", TextLook.Label.Sized(38f), new Vector2(42f, 0f));
        UiImage knob = root.Transform.AddImage("ui/switch_knob", Vector2.Zero);
        // Takes the stored value without raising ValueChanged. The listener below joins later
        // still, so building a switch plays no sound.
        Toggle toggle = root.AddComponent<Toggle>(t => t.SetIsOnWithoutNotify(setting.Value));
        root.AddComponent<ToggleBinding>(b => (b.Toggle, b.Variable) = (toggle, setting));
        ToggleSwitch view = root.AddComponent<ToggleSwitch>(s =>
        {
            s.Toggle = toggle;
            s.Variable = setting;
            s.MaskImage = mask;
            s.SwitchTransform = knob.Transform;
            s.OnText = on.SceneObject;
            s.OffText = off.SceneObject;
            // The knob's two places lie 56 to either side of the middle. "On" stands on the left,
            // the side that the knob leaves free when it is at OnPos.
            s.OffPos = -56f;
            s.OnPos = 56f;
        });
        // Has to follow the creation of the view, which the listener uses to pass each change on.
        toggle.ValueChanged.Add(isOn =>
        {
            view.SetIsOnInput(isOn);
            Play("ui/button_up");
        });
        return view;
    }

    /// <summary>Adds a row of tabs of which the first is chosen.</summary>
    public static TabBar AddTabs(this Transform parent, string[] labels, float width = 1025f, Vector2 place = default)
    {
        const float Gap = 12f;
        RectTransform row = parent.AddRow(Gap, place);
        // The tabs and the gaps between them fill the width exactly. Three labels in 1025 give
        // (1025 + 12) / 3 - 12, about 333.7 each, and two gaps of 12 make up the rest.
        Vector2 size = new(((width + Gap) / labels.Length) - Gap, 110f);
        // The spread runs the query once, here, so the tabs are added to the row in the order of
        // the labels and the array holds those same buttons.
        SoundingButton[] tabs = [.. labels.Select(label =>
        {
            SoundingButton tab = row.AddImage("ui/tab_off", Vector2.Zero, size).AsButton();
            tab.SceneObject.Name = label;
            tab.Slab = tab.SceneObject.GetComponent<UiImage>();
            tab.Label = tab.Transform.AddText(label, TextLook.Label, width: size.X - 48f);
            return tab;
        })];
        return row.SceneObject.AddComponent<TabBar>(t => t.Tabs = tabs);
    }
}
