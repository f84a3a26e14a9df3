/*
 * Builds one day's tile and moves it between its states: covered, uncovered for today, and claimed
 * with a tick. Show sets the resting states, while Reveal and PlayAnimations run tweens on top of
 * them and save nothing. The popup calls Refresh on showing and after leaving, Reveal and then
 * PlayParticle once it has entered, PlayAnimations on the click, and passes on Claim when the
 * reward is granted.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>The tile of one day. A cover with the day's number hides what it brings.</summary>
public sealed class DailyRewardUIElement : Component
{
    private const float RevealSeconds = 0.35f;
    private const JTEase Ease = JTEase.InOutQuad;

    /// <summary>
    /// Covers repeat by index: index 4 gives 4 % 3 = 1, the pink gift, unless the tile is grand and
    /// has the chest.
    /// </summary>
    private static readonly string[] s_gifts = ["ui/gift", "rewards/gift_pink", "rewards/gift_violet"];

    private UiImage m_iconImage = null!;
    private UiImage[] m_overlayImages = [];
    private UiImage m_tickImage = null!;
    private UiText m_dayText = null!;
    private UiText m_amountText = null!;
    private Transform m_particle = null!;

    /// <summary>Where the claimed reward rises from.</summary>
    public Transform AnimationParent => m_iconImage.Transform;

    public DailyRewardEntry Data { get; private set; } = null!;

    public static DailyRewardUIElement Add(Transform parent, DailyRewardEntry entry, float width)
    {
        // Two tiles in a row have a gap between them and so stay below half the width; only a day
        // alone in its row is grand.
        bool isGrand = width > PopupKit.InnerWidth / 2f;
        RectTransform well = parent.AddWell(new Vector2(width, 272f));
        return well.SceneObject.AddComponent<DailyRewardUIElement>(tile =>
        {
            Vector2 middle = new(0f, 34f);
            tile.m_particle = well.AddRays(270f, middle, alpha: 1f).Transform;
            tile.m_iconImage = well.AddIcon("ui/coin", 150f, middle);
            tile.m_amountText = well.AddText("", TextLook.Number, new Vector2(0f, -84f), 240f);
            tile.m_overlayImages =
            [
                well.AddImage(isGrand ? "shop/card_red" : "shop/card_blue", Vector2.Zero, Vector2.Zero).Stretch(),
                isGrand ? well.AddIcon("ui/chest_violet", 190f, middle) : well.AddIcon(s_gifts[entry.RewardIndex % s_gifts.Length], 150f, middle),
            ];
            tile.m_dayText = well.AddText($"Day {entry.RewardIndex + 1}", TextLook.Label.On(isGrand ? Hue.Red : Hue.Blue), new Vector2(0f, -80f));
            tile.m_tickImage = well.AddIcon("ui/check", 90f).Pin(Alignment.TopRight, -44f, -44f);
            tile.SetData(entry);
        });
    }

    public void SetData(DailyRewardEntry entry)
    {
        Data = entry;
        m_iconImage.Sprite = entry.Icon;
        m_amountText.Text = entry.ToString();
        Refresh();
    }

    public void Refresh()
    {
        m_particle.SceneObject.SetActive(false);
        Show(Data.IsClaimed());
    }

    public void SetClaimed() => Show(isClaimed: true);

    public void SetUnclaimed() => Show(isClaimed: false);

    /// <summary>Lets the cover fade.</summary>
    public TweenHandle Reveal()
    {
        // Brings back the full cover to fade from; it also switches the picture off, hence the
        // next line.
        SetUnclaimed();
        m_iconImage.SceneObject.SetActive(true);
        SetAlpha(m_iconImage, 0f);
        SetAlpha(m_amountText, 0f);
        AnimateOverlayImageAlpha(0f, RevealSeconds, Ease);
        m_dayText.JTAlpha(0f, RevealSeconds, Ease);
        m_iconImage.JTAlpha(1f, RevealSeconds, Ease);
        // The tweens share one length, so the end of this one marks the end of the whole reveal.
        return m_amountText.JTAlpha(1f, RevealSeconds, Ease);
    }

    public void PlayParticle()
    {
        // PlayAnimations leaves the rays shrunk to nothing, so their size is restored before they
        // show.
        m_particle.LocalScale = Vector3.One;
        m_particle.SceneObject.SetActive(true);
    }

    /// <summary>The reward swells, its light goes out and the tick comes.</summary>
    public void PlayAnimations()
    {
        m_iconImage.Transform.JTScale(new Vector3(1.2f), 0.5f, Ease).SetLoops(TweenLoopType.Yoyo, 1);
        m_particle.JTScale(Vector3.Zero, 0.35f, Ease).SetDelay(0.5f);
        // Shrunk before it is switched on, or it would stand there at full size until its tween
        // starts at 0.45 seconds. It is done at 0.7, when by default the rising copy also finishes
        // and the popup grants the reward.
        m_tickImage.Transform.LocalScale = Vector3.Zero;
        m_tickImage.SceneObject.SetActive(true);
        m_tickImage.Transform.JTScale(Vector3.One, 0.25f, JTEase.InOutBack).SetDelay(0.45f);
    }

    public void Claim()
    {
        if (Data.IsClaimed())
            return;

        // The manager claims the day its own index names, not this tile's entry, so Claim belongs
        // on today's tile, the one the popup notes at the click.
        DailyRewardManager.Instance.ClaimReward();
        SetClaimed();
    }

    public void SetOverlayActive(bool isActive) => Array.ForEach(m_overlayImages, image => image.SceneObject.SetActive(isActive));

    public void SetOverlayImageAlpha(float alpha) => Array.ForEach(m_overlayImages, image => SetAlpha(image, alpha));

    public void AnimateOverlayImageAlpha(float to, float duration, JTEase ease) => Array.ForEach(m_overlayImages, image => image.JTAlpha(to, duration, ease));

    private static void SetAlpha(UiGraphic graphic, float alpha) => graphic.Color = graphic.Color.WithAlpha(alpha);

    private void Show(bool isClaimed)
    {
        SetOverlayActive(!isClaimed);
        // Undoes the fade of Reveal, which leaves the cover active but transparent.
        SetOverlayImageAlpha(isClaimed ? 0f : 1f);
        SetAlpha(m_dayText, isClaimed ? 0f : 1f);
        m_tickImage.SceneObject.SetActive(isClaimed);
        m_iconImage.SceneObject.SetActive(isClaimed);
    }
}
