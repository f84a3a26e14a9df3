/*
 * Builds and drives one leaderboard row, either rented through the pool template or added directly
 * below a parent. Both ways end in Build, which makes the parts once; SetData then overwrites
 * their contents whenever standings are filled in, so a row can be reused. The root keeps its
 * place in the list while only the slab inside it slides or is switched off. TournamentView hides
 * its animated rows, waits a frame, then shows them with growing delays.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Rank, name, reward and points on a slab that slides in from the right.</summary>
public sealed class TournamentEntry : TournamentEntryBase
{
    /// <summary>Has a pool on the home screen. The instances refer to their row.</summary>
    public static readonly PoolTemplate Template =
        new("tournament_entry", PrefabPool.NeverReturn, static root => root.CustomReference = Build(root.SceneObject.RectTransform), isRect: true);

    public static readonly Color UserColor = Color.FromHex("#9ef124");

    /// <summary>
    /// Exceeds the row's width of 1025, so a slab that wide clears its slot by 55 units.
    /// </summary>
    private const float HiddenX = 1080f;

    private static readonly Vector2 s_size = new(1025f, 150f);

    private UiImage m_visualParentImage = null!;
    private UiImage m_progressIcon = null!;
    private UiImage m_scoreBoxImage = null!;
    private UiText m_progressText = null!;
    private CollectIcon m_collectIcon = null!;
    private RankView m_rankView = null!;
    private UsernameView m_usernameView = null!;
    private TweenHandle m_revealHandle;

    public TweenData Reveal { get; set; } = new(0.25f, JTEase.OutBack);

    private RectTransform VisualParent => m_visualParentImage.RectTransform;

    public static TournamentEntry Add(Transform parent) => Build(parent.AddRect("Entry", Vector2.Zero, s_size));

    public override void Show(float delay)
    {
        // Resets the slab to the right, so a repeated call slides in from the start again.
        Hide();
        // With the view's default spacing of 0.02, the row at index 10 starts after 0.2 seconds
        // and, at the default duration, arrives at 0.45.
        m_revealHandle = VisualParent.JTAnchoredPos(VisualParent.AnchoredPosition with { X = 0f }, Reveal.Duration, Reveal.Ease).SetDelay(delay);
    }

    public override void Hide()
    {
        // Killed before the move, since a running tween would pull the slab back into view.
        m_revealHandle.Kill();
        VisualParent.AnchoredPosition = VisualParent.AnchoredPosition with { X = HiddenX };
    }

    public override void SetData(bool isUser, int rank, string userName, int progress, CollectIconData rewardData)
    {
        // Both cases are written, because a reused row may have shown the player before.
        m_visualParentImage.Color = isUser ? UserColor : Color.White;
        m_scoreBoxImage.Sprite = Kit.GetSprite(isUser ? "ui/score_own" : "ui/score");
        m_collectIcon.SetData(rewardData);
        m_rankView.SetRank(rank);
        m_usernameView.SetUsername(userName);
        m_progressText.SetText(progress);
    }

    public override void SetProgressionIcon(Sprite sprite) => m_progressIcon.Sprite = sprite;

    /// <summary>
    /// The root stays active, as the view goes on measuring its position to decide when the row
    /// returns.
    /// </summary>
    public override void SetInSight(bool isInSight) => VisualParent.SceneObject.SetActive(isInSight);

    protected override void OnDestroyed() => m_revealHandle.Kill();

    /// <summary>The texts lie together above the pictures, so that a row takes few draws.</summary>
    private static TournamentEntry Build(RectTransform root) => root.SceneObject.AddComponent<TournamentEntry>(entry =>
    {
        // Add has already passed this size, but a pooled root gets it only here.
        root.SizeDelta = s_size;
        entry.m_visualParentImage = root.AddListRow();
        Transform pictures = entry.VisualParent.AddRect("Pictures", new Vector2(0f, 5f), Vector2.Zero);
        entry.m_collectIcon = CollectIcon.Add(entry.VisualParent, 100f, new Vector2(176f, 14f));
        entry.m_collectIcon.DefaultYAnchorPosition = -62f;
        entry.m_collectIcon.ResetTextAnchorPosition();
        Transform texts = entry.VisualParent.AddRect("Texts", new Vector2(0f, 5f), Vector2.Zero);
        // Pictures and texts share the offset (0, 5), so the number lands where the medals do.
        entry.m_rankView = RankView.Add(pictures, new Vector2(-432f, 0f), 124f, texts);
        entry.m_usernameView = UsernameView.Add(pictures, new Vector2(-124f, 0f), 460f, texts);
        entry.m_scoreBoxImage = pictures.AddImage("ui/score", new Vector2(392f, 0f), new Vector2(184f, 80f));
        entry.m_progressIcon = pictures.AddIcon("ui/trophy", 92f, new Vector2(300f, 0f));
        entry.m_progressText = texts.AddText("", TextLook.Heading, new Vector2(410f, 0f), 120f);
    });
}
