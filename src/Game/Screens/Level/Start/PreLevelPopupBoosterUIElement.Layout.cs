/*
 * Builds one round booster button with all the parts its states need: selection, lock, tick, plus,
 * count and tag. Add creates them together and stores them in the component's fields, so a later
 * change of state only has to switch or fill them.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

public sealed partial class PreLevelPopupBoosterUIElement
{
    private const float Size = 210f;
    private const float IconSize = 140f;

    /// <summary>
    /// Shared by the count badge and the plus, which would cover each other if both were on.
    /// </summary>
    private static readonly Vector2 s_corner = new(74f, -70f);

    private UiImage m_icon = null!;
    private SceneObject m_selectedBackground = null!;
    private SceneObject m_lock = null!;
    private SceneObject m_tick = null!;
    private SceneObject m_plus = null!;
    private UiText m_countText = null!;

    /// <summary>Says "Free", or for how long it is.</summary>
    private UiText m_tagText = null!;

    public static PreLevelPopupBoosterUIElement Add(Transform row, string name)
    {
        Transform root = row.AddIcon("ui/medallion_cream", Size).Transform;
        root.SceneObject.Name = name;
        Vector2 face = new(0f, 6f);
        PreLevelPopupBoosterUIElement element = root.SceneObject.AddComponent<PreLevelPopupBoosterUIElement>(e =>
        {
            e.m_selectedBackground = root.AddIcon("ui/round_green", Size).SceneObject;
            // Every booster starts with this picture; the name given to Add only names the scene
            // object.
            e.m_icon = root.AddIcon("board/tnt", IconSize, face);
            e.m_lock = root.AddIcon("ui/lock", 110f, face).SceneObject;
            e.m_countText = root.AddBadge("", Hue.Blue, s_corner);
            Transform plus = root.AddIcon("ui/badge_green", 68f, s_corner).Transform;
            plus.AddIcon("ui/plus", 36f);
            // Holds the badge, not the plus inside it, so switching it affects both.
            e.m_plus = plus.SceneObject;
            e.m_tagText = root.AddImage("ui/pill_small", new Vector2(0f, -104f), new Vector2(204f, 56f)).Transform.AddText("", TextLook.Number);
            e.m_tick = root.AddIcon("ui/check", 92f, new Vector2(78f, -48f)).SceneObject;
        });
        // Wired last, because the handler belongs to the element created above.
        root.AsButton().Clicked.Add(element.OnButtonClicked);
        return element;
    }
}
