using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Ui;

/// <summary>
/// Builds all that popups have in common, and ties it to their state. Fill the <see cref="Body"/>, then call
/// <see cref="Finish"/>:
/// <code>
/// PopupKit kit = PopupKit.Framed(parent, "Quit", "Leave?");
/// kit.Body.AddParagraph("You will lose a life.");
/// kit.AddActionButton("Leave", Hue.Red);
/// kit.Finish&lt;QuitPopup&gt;();
/// </code>
/// </summary>
public sealed class PopupKit
{
    public const float Width = 1000f;

    /// <summary>Of the content inside the frame.</summary>
    public const float InnerWidth = 864f;

    private const float InSeconds = 0.3f;
    private const float OutSeconds = 0.2f;

    private readonly List<AnimationBase> m_animations = [];

    private PopupKit(Transform? parent, string stateName, UILayer layer, Color ground)
    {
        State = FindState(stateName) ?? new UIState { Name = $"UI_{stateName}_State", VariableName = stateName, Layer = layer };
        Canvas = parent.AddScreen(stateName, CanvasOrder.Of(State.Layer), isActive: false);
        Dim = Canvas.Transform.AddFill(ground);
        Body = Canvas.Transform.AddRect("Body", Vector2.Zero, Vector2.Zero);
    }

    public UIState State { get; }

    public Canvas Canvas { get; }

    /// <summary>Covers the view and swallows the pointer.</summary>
    public UiImage Dim { get; }

    public RectTransform Body { get; }

    /// <summary>Null without a frame.</summary>
    public UiText? Title { get; private set; }

    /// <summary>Switch its object off for a popup that must be answered, and let the button that closes it <see cref="Button.AnswersEscape"/>.</summary>
    public Button? ExitButton { get; set; }

    public Button? ActionButton { get; set; }

    /// <summary>The state of that name in the data. Unlike the manager of states, the data is there while scenes are built.</summary>
    public static UIState? FindState(string stateName) => EngineHost.Current.Assets.TryGet($"States/UI_{stateName}_State", out UIState? state) ? state : null;

    /// <summary>Begins a popup with frame, ribbon and exit button.</summary>
    /// <param name="stateName">As in "PreLevel". A state that isn't in the data is made on the given layer.</param>
    /// <param name="height">Without it the body is a column and the frame as high as that; with it, parts lie where they are put.</param>
    public static PopupKit Framed(
        Transform? parent, string stateName, string title, Hue ribbon = Hue.Blue, float? height = null, UILayer layer = UILayer.One)
    {
        PopupKit kit = new(parent, stateName, layer, Kit.Dim);
        RectTransform body = kit.Body;
        body.SizeDelta = new Vector2(Width, height ?? 0f);
        body.AddFrame(Vector2.Zero).Stretch().OutsideLayout();
        kit.Title = body.AddRibbon(title, ribbon);
        kit.Title.Transform.Parent!.Pin(Alignment.Top, 0f, -16f).OutsideLayout();
        kit.ExitButton = body.AddCloseButton().Pin(Alignment.TopRight, -34f, -31f).OutsideLayout();
        if (height is null)
            body.LineUp(32f, new Padding(0f, 0f, 132f, 84f));
        kit.PopIn(body, 0.6f);
        return kit;
    }

    /// <summary>Begins a screen whose body fills the view and has nothing on it yet.</summary>
    /// <param name="ground">The dim of popups unless it is given.</param>
    public static PopupKit FullScreen(Transform? parent, string stateName, Color? ground = null, UILayer layer = UILayer.One)
    {
        PopupKit kit = new(parent, stateName, layer, ground ?? Kit.Dim);
        kit.Body.Fill();
        return kit;
    }

    /// <summary>Begins a screen whose body lies on the stage.</summary>
    public static PopupKit OnStage(Transform? parent, string stateName, UILayer layer = UILayer.One)
    {
        PopupKit kit = FullScreen(parent, stateName, Color.Clear, layer);
        kit.Body.AddStage();
        return kit;
    }

    /// <summary>Adds a well with one picture in front of turning light.</summary>
    public UiImage AddPicture(string sprite, float size = 420f) => Body.AddLitWell(new Vector2(InnerWidth, 460f)).AddIcon(sprite, size);

    /// <summary>Adds the main button to the body; it calls the popup's action.</summary>
    public SoundingButton AddActionButton(string label, Hue hue = Hue.Green, string? icon = null, Vector2 place = default)
    {
        SoundingButton button = Body.AddButton(label, hue, Kit.MainButton, place, icon);
        ActionButton = button;
        return button;
    }

    /// <summary>Lets a part grow to its size as the popup comes in.</summary>
    public void PopIn(Transform part, float fromScale = 0f, float delay = 0f) =>
        m_animations.Add(Canvas.SceneObject.AddComponent<LocalScaleAnimation>(a =>
        {
            a.Target = part;
            a.SetIn(Vector3.One, InSeconds, JTEase.OutBack, delay);
            a.SetOut(new Vector3(fromScale, fromScale, 1f), OutSeconds, JTEase.InQuad);
        }));

    /// <summary>Adds the popup's logic and hands it out, hidden until its state is entered.</summary>
    /// <param name="setUp">Gives it the parts that it works with, before any of its hooks runs.</param>
    public T Finish<T>(Action<T>? setUp = null)
        where T : Popup, new()
    {
        SceneObject root = Canvas.SceneObject;
        UIIdentity identity = new UIIdentity { Name = $"UI_{State.VariableName}_Identity" }.Original;
        if (!State.Identities.Contains(identity))
            State.Identities.Add(identity);

        CanvasGroup group = root.AddComponent<CanvasGroup>();
        m_animations.Add(root.AddComponent<CanvasGroupAlphaAnimation>(a =>
        {
            a.Target = group;
            a.SetIn(1f, InSeconds / 2f, JTEase.OutQuad);
            a.SetOut(0f, OutSeconds, JTEase.InQuad);
        }));
        AnimationGroup animations = root.AddComponent<AnimationGroup>(g => (g.TargetCanvas, g.Animations) = (Canvas, [.. m_animations]));
        UIIdentityOwner owner = root.AddComponent<UIIdentityOwner>(o => (o.IdentityAsset, o.AnimationGroup) = (identity, animations));

        // No button of a popup that is leaving may pay again.
        owner.OnShow += () => SetAnswering(group, true, "ui/popup_open");
        owner.OnHide += () => SetAnswering(group, false, "ui/popup_close");
        owner.OnHide += static () =>
        {
            if (DI.TryResolve(out WarningTextCanvas? warning))
                warning!.FadeOut(OutSeconds);
        };

        T popup = root.AddComponent<T>(p =>
        {
            p.Canvas = Canvas;
            p.State = State;
            p.UIIdentityOwner = owner;
            p.ExitButton = ExitButton;
            p.ActionButton = ActionButton;
            setUp?.Invoke(p);
        });
        root.SetActive(true);
        return popup;
    }

    private static void SetAnswering(CanvasGroup group, bool answers, string sound)
    {
        group.IsInteractable = answers;
        Kit.Play(sound);
    }
}
