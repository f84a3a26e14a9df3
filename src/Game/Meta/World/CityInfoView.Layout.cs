/*
 * Builds the card of an area: a border image that carries the component, the name and number
 * above, and a picture window with veil, lock, check mark, visit button and progress bar. Texts
 * start empty and the picture has no size yet; UpdateView fills them and chooses by state which
 * parts show.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

public sealed partial class CityInfoView
{
    private UiText m_cityNameText = null!;
    private UiText m_unlockedAtLevelText = null!;
    private Button m_viewAreaButton = null!;
    private UiImage m_iconImage = null!;
    private UiImage m_borderImage = null!;
    private UiImage m_blurImage = null!;
    private UiImage m_progressImage = null!;
    private UiText m_progressText = null!;
    private SceneObject m_progressContainer = null!;
    private SceneObject m_completedMark = null!;

    /// <summary>
    /// Open to the unlock animation, which bursts its particles at this place and hides the lock
    /// itself.
    /// </summary>
    internal UiImage LockImage { get; private set; } = null!;

    internal static CityInfoView Add(Transform parent, Vector2 place = default)
    {
        UiImage border = parent.AddImage("upgrade/area_locked", place, new Vector2(964f, 700f));
        Transform card = border.Transform;
        RectTransform window = card.AddRect("Picture", new Vector2(0f, -54f), Vector2.Zero);
        // The fields are filled in this callback, because OnCreated already needs
        // m_viewAreaButton.
        return border.SceneObject.AddComponent<CityInfoView>(v =>
        {
            v.m_borderImage = border;
            v.m_cityNameText = card.AddText("", TextLook.Title.Sized(68f), new Vector2(-110f, 272f), 640f);
            v.m_cityNameText.Alignment = Alignment.Left;
            v.m_unlockedAtLevelText = card.AddText("", TextLook.Label.Sized(46f), new Vector2(330f, 270f), 200f);
            v.m_unlockedAtLevelText.Alignment = Alignment.Right;
            v.m_iconImage = window.AddImage("postcards/mill_meadow", Vector2.Zero, Vector2.Zero);
            // A stretched child of the picture, so the veil follows whatever size UpdateView gives
            // the picture.
            v.m_blurImage = v.m_iconImage.Transform.AddImage("upgrade/area_veil", Vector2.Zero, Vector2.Zero).Stretch();
            v.LockImage = window.AddIcon("ui/lock", 220f);
            v.m_completedMark = window.AddIcon("ui/check", 120f, new Vector2(-370f, -185f)).SceneObject;
            v.m_viewAreaButton = window.AddButton("Visit", Hue.Blue, Kit.SmallButton, new Vector2(300f, -188f));
            v.AddProgress(window);
        });
    }

    private void AddProgress(Transform window)
    {
        // With the default 536 the track is 550 wide, which leaves the full bar a margin of 7 at
        // either end.
        UiImage track = window.AddImage("ui/bar_body", new Vector2(0f, -204f), new Vector2(m_xSizeMax + 14f, 66f));
        m_progressContainer = track.SceneObject;
        m_progressImage = track.Transform.AddImage("ui/bar_fill", Vector2.Zero, new Vector2(m_xSizeMin, 52f)).Pin(Alignment.Left, 7f);
        // With the pivot on the left edge, a change of width moves only the right end of the bar.
        m_progressImage.RectTransform.Pivot = new Vector2(0f, 0.5f);
        m_progressText = track.Transform.AddText("", TextLook.Label.Sized(44f), Vector2.Zero, 200f);
    }
}
