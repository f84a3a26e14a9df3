/*
 * Pins a second copy of the player's row to the lower edge of a list's parent. The owner fills it
 * through Setup and names the real row through SetTarget. Each scroll, and each time the object is
 * enabled, compares the heights of the two and shows or hides the copy.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>A copy of the player's row at the foot of a list. It shows while the real one lies further down.</summary>
public sealed class FakeTournamentEntry : Component
{
    private const float Height = 196f;

    private TournamentEntry m_visuals = null!;
    private RectTransform? m_target;

    /// <summary>Lies on a band at the lower edge of the parent.</summary>
    public static FakeTournamentEntry Add(Transform parent, ScrollView list, Color band)
    {
        RectTransform root = parent.AddRect("Own row", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, Height)).Pin(Alignment.Bottom);
        root.Pivot = new Vector2(0.5f, 0f);
        // The negative padding carries the band 196 units below the row, so it also covers what
        // lies under the parent's edge.
        root.AddFill(band).Stretch(new Padding(0f, 0f, 0f, -Height));
        root.AddImage("ui/rail", Vector2.Zero, new Vector2(Canvas.ReferenceWidth + 8f, 20f)).Pin(Alignment.Top);
        TournamentEntry visuals = TournamentEntry.Add(root).Pin(Alignment.Center, 0f, -6f);
        FakeTournamentEntry pinned = root.SceneObject.AddComponent<FakeTournamentEntry>(entry => entry.m_visuals = visuals);
        // Hooked to the list and not to this object, which switches itself off and needs a call
        // from outside to return.
        list.Scrolled.Add(_ => pinned.UpdateVisibility());
        return pinned;
    }

    /// <summary>
    /// Doesn't refresh the visibility; that waits for the next scroll, enabling or direct call.
    /// </summary>
    public void SetTarget(RectTransform? target) => m_target = target;

    public void Setup(int rank, string userName, int progression, CollectIconData rewardData) =>
        m_visuals.SetData(isUser: true, rank, userName, progression, rewardData);

    public void SetProgressionIcon(Sprite icon) => m_visuals.SetProgressionIcon(icon);

    /// <summary>
    /// With the real row's top at 150 and the copy's at 200 the copy shows; at equal height, or
    /// without a target, it hides.
    /// </summary>
    public void UpdateVisibility() => SceneObject.SetActive(m_target.Exists() && GetTop(m_target) < GetTop(m_visuals.SceneObject.RectTransform));

    protected override void OnEnabled() => UpdateVisibility();

    private static float GetTop(RectTransform rect)
    {
        // World coordinates make the two rows comparable although they have different parents.
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        return (corners[1].Y + corners[2].Y) / 2f;
    }
}
