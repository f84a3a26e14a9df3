/*
 * Binds a catalogue item to a view and hands out its goods when the button is pressed. A subclass
 * builds the controls and assigns PurchaseButton before SetData, which fills them in, starts
 * loading the icon and decides whether the view shows. GiveReward adds the gold, then the amounts
 * of the groups, then triggers the item's actions and plays the effects on whatever FindGoods
 * returns. Expire hides the view and reports the item to the callback from SetData.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>Shows one item of the catalogue, and grants it when its button is pressed. Nothing is charged.</summary>
public abstract class BaseShopItemView : Component
{
    private Action<ShopItem>? m_onExpired;
    private AssetRequest<Sprite>? m_iconRequest;

    /// <summary>Why the shop was opened.</summary>
    public ShopOpenContext ShopOpenContext { get; set; }

    public AudioClip? PurchaseSuccessfulAudio { get; set; } = EngineHost.Current.Assets.Get<AudioClip>("rewards/claim");

    protected ShopItem Item { get; private set; } = null!;

    protected UiImage? Icon { get; set; }

    protected UiText? RemainingDateText { get; set; }

    protected SoundingButton PurchaseButton { get; set; } = null!;

    private static DateTime Now => EngineHost.Current.Clock.LocalNow;

    /// <summary>Days, hours, minutes and seconds, as in "02:03:04:05".</summary>
    public static string GetRemainingDateText(ShopItem item)
    {
        TimeSpan left = item.EndDate.DateTime - Now;
        // Days are a part of their own, so 26 hours, 3 minutes and 4 seconds give "01:02:03:04".
        return $"{left.Days:D2}:{left.Hours:D2}:{left.Minutes:D2}:{left.Seconds:D2}";
    }

    /// <param name="onExpired">Lets the shop close the gap that the view leaves.</param>
    public virtual void SetData(ShopItem item, Action<ShopItem> onExpired)
    {
        // Comes first because the icon, the visibility and the overrides in subclasses read Item.
        Item = item;
        m_onExpired = onExpired;
        SceneObject.Name = item.StoreId;
        LoadIcon();
        PurchaseButton.Label!.Text = item.Price == 0f ? "Free" : CurrencySymbolUtility.GetLocalizedPrice("", 0m, (decimal)item.Price);
        // The gift lies on the button and must not catch the pointer in its place.
        if (item.Price == 0f)
            PurchaseButton.Transform.AddIcon("ui/gift", 68f).Pin(Alignment.TopRight, -12f, -8f).IsPointerTarget = false;

        // Switches the parent of the text, so that what surrounds the time goes with it. Views
        // without a countdown leave RemainingDateText null.
        RemainingDateText?.Transform.Parent!.SceneObject.SetActive(item.ShowCountdown);
        if (item.ShowCountdown)
            RemainingDateText?.Text = GetRemainingDateText(item);
        // Adds a handler and removes none, so call SetData just once per view.
        PurchaseButton.Clicked.Add(GiveReward);
        RefreshVisibility();
    }

    /// <summary>
    /// The required level itself is enough: an item for level 10 shows from level 10 on. Items that
    /// have ended or have no content stay hidden.
    /// </summary>
    public void RefreshVisibility() =>
        SceneObject.SetActive(HasContent() && !IsExpired() && UserInventory.Default.CurrentLevelValue >= Item.LevelRequired);

    public bool IsExpired() => Item.HasEndedAt(Now);

    /// <summary>What can't be granted is logged and keeps nothing else from the player.</summary>
    public void GiveReward()
    {
        GlobalAudio.Instance.PlayOneShot(PurchaseSuccessfulAudio);
        Log.Message($"Give reward for item {Item.Name}");
        GiveGold();
        foreach (ShopGroupData group in Item.Groups ?? [])
        {
            // Each key gets the whole amount, not a share: two keys and an amount of 3 add 3 to
            // both. Missing groups or keys count as empty.
            foreach (ShopVariableWrapper key in group.Keys ?? [])
                Add(() => Variable.Get<Variable>(key.Key), group.Amount, $"Failed to give reward for item {Item.Name}");
        }

        foreach (ActionAssetName action in Item.ActionsToTrigger ?? [])
            ActionAsset.TriggerAction(action.Value, Item);
        Celebrate();
    }

    public void GiveGold() => Add(() => UserInventory.Default.GoldVariable, Item.GoldAmount, "Cannot give gold!");

    protected virtual bool HasContent() => true;

    /// <summary>The pictures of what the player gets.</summary>
    protected virtual IEnumerable<Component> FindGoods() => Icon is null ? [] : [Icon];

    protected void Expire()
    {
        // Hidden before the callback runs, because ShopItemLayout leaves out inactive views and a
        // rebuild from the callback can then close the gap.
        SceneObject.SetActive(false);
        m_onExpired?.Invoke(Item);
    }

    protected override void OnDestroyed() => m_iconRequest?.Release();

    /// <summary>
    /// Takes a function rather than the variable, so that a failed lookup is caught here as well as
    /// a failed addition. The cause is kept as the inner exception.
    /// </summary>
    private static void Add(Func<Variable> find, int amount, string failure)
    {
        try
        {
            find().AddValueAsObject(amount);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException(failure, exception));
        }
    }

    /// <summary>Without a picture of its own an item keeps that of its view.</summary>
    private void LoadIcon()
    {
        if (Icon is null || Item.Icon is not { AssetPath.Length: > 0 } reference)
            return;

        m_iconRequest = EngineHost.Current.Assets.LoadLater<Sprite>(reference.AssetPath);
        // The view's own picture stays until the load completes, and for good if it brings no
        // sprite.
        m_iconRequest.Completed += request => Icon.Sprite = request.Result ?? Icon.Sprite;
    }

    private void Celebrate()
    {
        foreach (Component good in FindGoods())
        {
            good.Transform.JTSquashAndStretch(0.25f, 4f * MathF.PI, 0.5f);
            (good.SceneObject.GetComponentInChildren<ParticleImage>() ?? good.Transform.AddParticles("rewards/burst")).Play();
        }
    }
}
