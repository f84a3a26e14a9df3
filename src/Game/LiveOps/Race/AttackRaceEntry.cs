/*
 * Builds one pooled lane in code and moves its boat, medal and claim button. SetData names the
 * lane, SetRank stores the rank, SetCurrentProgress places all without animation, and Show then
 * sails from there to a new share of the way. SetShare records the share and the gain, and
 * GetBoatPosition turns the share into a place. A boat that arrives runs OnBoatProgressCompleted,
 * which brings the medal and, in the player's lane, the button that collects the prize. The rank
 * has to be set before progress is shown, because it decides whether the finish is paid.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>One lane of the race: a boat that sails to the finish, and then a medal and for the player the way to his prize.</summary>
public sealed class AttackRaceEntry : TournamentEntryBase
{
    public static readonly PoolTemplate Template = new("race_lane", PrefabPool.NeverReturn, static root =>
        root.CustomReference = Build(root.SceneObject.RectTransform), isRect: true);

    /// <summary>
    /// Smaller differences are placed instead of sailed. One point of three is a share of about
    /// 0.33, so a real step is far above this.
    /// </summary>
    private const float LeastMove = 0.01f;

    /// <summary>
    /// In the order of the ranks: SetRank matches index 0 with rank 1.
    /// </summary>
    private static readonly string[] s_medals = ["ui/rank_1", "ui/rank_2", "ui/rank_3"];

    private readonly AttackRaceLaneSettings m_settings = EngineHost.Current.Assets.Get<AttackRaceLaneSettings>("race/lane");

    private RectTransform m_rankParent = null!;
    private UiImage[] m_rankImages = [];
    private Button m_claimButton = null!;
    private Transform m_claimButtonParent = null!;
    private UiImage m_boatImage = null!;
    private RectTransform m_boat = null!;
    private ParticleImage m_wake = null!;
    private UiImage m_ropeImage = null!;
    private UiText m_userNameFirstLetterText = null!;
    private UiText m_userNameText = null!;
    private UiImage m_userNameBg = null!;
    private TweenHandle m_boatMoveHandle;
    private float m_currentProgress;
    /// <summary>
    /// What the last SetShare gained, never below zero. It scales the time that the medal takes to
    /// slide in.
    /// </summary>
    private float m_currentProgressChange;
    private int m_rank;
    private bool m_isUser;

    public string AssignedUser { get; private set; } = "";

    public bool HasFinished => m_currentProgress >= 1f;

    private bool IsPaid => m_rank <= AttackRaceManager.PaidRanks;

    /// <returns>The picture, which rocks inside its parent.</returns>
    public static UiImage AddBoat(Transform parent, string sprite, Vector2 place)
    {
        RectTransform boat = parent.AddRect("Boat", place, Vector2.Zero);
        UiImage picture = boat.AddIcon(sprite, 215f);
        picture.SceneObject.Name = "body";
        // A speed of its own for each boat keeps neighbours from rocking in step.
        boat.AddAnimator("race_boat").Speed = RandomCache.Next(0.8f, 1.2f);
        return picture;
    }

    /// <summary>Sails to that share of the way.</summary>
    public override void Show(float targetProgress)
    {
        m_claimButtonParent.SceneObject.SetActive(false);
        // Must be worked out before SetShare, which overwrites the old progress.
        bool moves = Math.Abs(targetProgress - m_currentProgress) > LeastMove;
        SetShare(targetProgress);
        if (moves)
        {
            Sail();
        }
        else
        {
            // Without a tween nothing reports an arrival, so a boat that is already at the finish
            // has to bring its medal and button from here.
            PlaceBoat();
            if (HasFinished)
                OnBoatProgressCompleted(animate: false).Forget();
        }

        // Otherwise the claim button gives the input back once it is there.
        if (m_isUser && !(HasFinished && IsPaid))
            GlobalInputBlocker.Instance.UnblockInput();
    }

    public override void Hide()
    {
        // The tween goes first, or it would move the boat again after it is placed. The boat ends
        // at its target, not where it was stopped.
        m_boatMoveHandle.Kill();
        PlaceBoat();
    }

    public override void SetData(bool isUser, int rank, string userName, int progress, CollectIconData rewardData)
    {
        AssignedUser = userName;
        m_isUser = isUser;
        m_boatImage.Sprite = Kit.GetSprite(isUser ? "race/boat_own" : "race/boat_rival");
        m_userNameBg.Sprite = Kit.GetSprite(isUser ? "race/plate_own" : "race/plate_rival");
        (m_userNameFirstLetterText.Text, m_userNameText.Text) = (UIUtility.GetProfilePictureLetter(userName), userName);
    }

    public override void SetProgressionIcon(Sprite sprite)
    {
    }

    public void SetCurrentProgress(float progress)
    {
        SetShare(progress);
        PlaceBoat();
        SetRank(m_rank);
        PlaceMedal(HasFinished);
        bool canClaim = HasFinished && m_isUser && IsPaid;
        m_claimButtonParent.SceneObject.SetActive(canClaim);
        // The scale is set along with the visibility, because an animated finish starts the button
        // from zero.
        m_claimButtonParent.LocalScale = canClaim ? Vector3.One : Vector3.Zero;
    }

    public void SetRank(int rank)
    {
        // Rank 2 enables the picture at index 1 alone; a rank above 3 matches no index and shows
        // no medal.
        m_rank = rank;
        foreach ((int index, UiImage medal) in m_rankImages.Index())
            medal.Enabled = rank == index + 1;
    }

    public void SetRopeVisibility(bool isLast) => m_ropeImage.SceneObject.SetActive(!isLast);

    public async Promise OnBoatProgressCompleted(bool animate)
    {
        // A finisher beyond the paid ranks gets neither medal nor button. Show has already given
        // the input back in that case.
        if (!IsPaid)
            return;
        SetRank(m_rank);
        // An animated medal starts from its hidden place, so that there is a way to slide.
        PlaceMedal(isShown: !animate);
        if (animate)
        {
            Kit.Play(m_isUser ? "race/finish" : "rewards/land");
            // The time follows the gain: a boat that comes from 2 of 3 points gained about 0.33
            // and takes a third of the set duration, one that comes from 0 takes all of it.
            float seconds = m_settings.RankParentAnimationDuration * m_currentProgressChange;
            Vector2 shown = m_rankParent.AnchoredPosition with { X = m_settings.RankParentShownXPosition };
            await m_rankParent.JTAnchoredPos(shown, seconds, m_settings.RankParentAnimationEase);
        }

        if (!m_isUser)
            return;
        // Taken off before it is added again below, so a lane that finishes more than once keeps a
        // single handler, and taps don't count while the button is growing.
        m_claimButton.Clicked.Remove(OnClaimButtonClicked);
        m_claimButtonParent.LocalScale = animate ? Vector3.Zero : Vector3.One;
        m_claimButtonParent.SceneObject.SetActive(true);
        if (animate)
            await m_claimButtonParent.JTScale(Vector3.One, m_settings.ButtonScaleDuration, m_settings.ButtonScaleEase);
        m_claimButton.Clicked.Add(OnClaimButtonClicked);
        // The counterpart of the check in Show, which holds the input back for a player with a
        // prize until this point.
        GlobalInputBlocker.Instance.UnblockInput();
    }

    /// <summary>
    /// Pays for the rank that the lane shows. CollectRewards itself turns down a second call.
    /// </summary>
    public void OnClaimButtonClicked() => AttackRaceManager.Instance.CollectRewards(m_rank).Forget();

    private static AttackRaceEntry Build(RectTransform root) => root.SceneObject.AddComponent<AttackRaceEntry>(lane =>
    {
        // The lanes share the height that the view has.
        root.SceneObject.AddComponent<LayoutElement>(static size =>
        {
            size.MinWidth = Canvas.ReferenceWidth;
            size.MinHeight = 200f;
            size.PreferredHeight = 400f;
        });
        // The line is anchored to the whole right edge, so it grows with the height of the lane;
        // it is 60 wide and set 285 inwards.
        RectTransform finish = root.AddImage("race/finish", Vector2.Zero, Vector2.Zero).RectTransform;
        finish.AnchorMin = Vector2.UnitX;
        finish.AnchorMax = Vector2.One;
        finish.SizeDelta = new Vector2(60f, 0f);
        finish.AnchoredPosition = new Vector2(-285f, 0f);
        lane.m_ropeImage = root.AddImage("race/rope", Vector2.Zero).Pin(Alignment.Bottom, 0f, 6f);

        RectTransform start = root.AddRect("Start", Vector2.Zero, Vector2.Zero).Pin(Alignment.Left, 140f, 40f);
        lane.m_boatImage = AddBoat(start, "race/boat_rival", new Vector2(0f, -12f));
        // The lane moves the outer rect that AddBoat made around the picture, and leaves the
        // picture free to rock.
        lane.m_boat = lane.m_boatImage.Transform.Parent!.SceneObject.RectTransform;

        // The mast stays below the rope in the lowest lanes too.
        lane.m_boat.LocalScale = new Vector3(0.86f);
        lane.m_wake = lane.m_boat.AddParticles("race/wake", new Vector2(-90f, -80f));
        // Shares its parent with the boat, so the places of both are measured from the same start.
        lane.m_rankParent = start.AddRect("Medal", new Vector2(0f, -10f), Vector2.Zero);
        lane.m_rankImages = Array.ConvertAll(s_medals, medal => lane.m_rankParent.AddIcon(medal, 150f));

        lane.m_userNameBg = start.AddImage("race/plate_rival", new Vector2(72f, -120f), new Vector2(380f, 60f));
        Transform plate = lane.m_userNameBg.Transform;
        UiImage tile = plate.AddIcon("pass/step_ahead", 68f, new Vector2(-160f, 2f));
        lane.m_userNameFirstLetterText = tile.Transform.AddText("", TextLook.Label.Sized(36f), width: 50f);
        lane.m_userNameText = plate.AddText("", TextLook.Heading.Sized(36f), new Vector2(26f, 3f), 280f);
        lane.m_userNameText.Alignment = Alignment.Left;
        // Names are shown letter by letter; markup inside a name has no effect.
        lane.m_userNameText.Layout.IsRich = false;

        lane.m_claimButtonParent = root.AddRect("Prize", new Vector2(50f, 24f), Vector2.Zero);
        lane.m_claimButton = lane.m_claimButtonParent.AddButton("Claim", Hue.Green, new Vector2(340f, 135f));
    });

    private void SetShare(float share)
    {
        // An older tween would carry on to its old target. The pair is evaluated before it is
        // assigned, so the gain is measured from the old share: from 0.33 to 1 it is 0.67, and a
        // step back gives 0.
        m_boatMoveHandle.Kill();
        (m_currentProgressChange, m_currentProgress) = (Math.Max(0f, share - m_currentProgress), share);
    }

    private void Sail()
    {
        // Reads the share that SetShare has just stored, so it must run after it.
        m_boatMoveHandle = m_boat.JTAnchoredPos(GetBoatPosition(), m_settings.BoatMoveDuration, m_settings.BoatMoveEase)
            .SetDelay(m_settings.AnimationStartDelay);
        m_wake.Play();
        if (HasFinished)
            m_boatMoveHandle.OnCompleted(this, static lane => lane.OnBoatProgressCompleted(animate: true).Forget());
    }

    /// <summary>
    /// The finish has a place of its own beyond the interpolation. Below it, a share of 0.33 lies a
    /// third of the way from the least to the greatest X, and negative shares count as 0.
    /// </summary>
    private Vector2 GetBoatPosition() => m_boat.AnchoredPosition with
    {
        X = HasFinished
            ? m_settings.BoatCompleteXPosition
            : float.Lerp(m_settings.BoatMinXPosition, m_settings.BoatMaxXPosition, Math.Max(0f, m_currentProgress)),
    };

    private void PlaceBoat()
    {
        m_wake.Stop();
        m_boat.AnchoredPosition = GetBoatPosition();
    }

    private void PlaceMedal(bool isShown)
    {
        float x = isShown ? m_settings.RankParentShownXPosition : m_settings.RankParentHiddenXPosition;
        m_rankParent.AnchoredPosition = m_rankParent.AnchoredPosition with { X = x };
    }
}
