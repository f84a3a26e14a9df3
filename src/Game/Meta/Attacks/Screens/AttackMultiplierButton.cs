/*
 * Lets the player step through the multipliers that the attack count can pay for. Enabling the
 * component runs ResetSelection, which counts those steps and lowers a choice that is now too
 * dear. A click moves the index round within that count and announces the new multiplier by event.
 * RefreshVisuals redraws text and sprites from the index, so it follows each change of it.
 * OnCreated needs the button that Add hands over in its callback.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Lets the player spend several attacks on one hit, which then pays as many times.</summary>
public sealed class AttackMultiplierButton : Component,
    IEventHandler<AttackSessionCompleteAnimationCompletedEvent>, IEventHandler<AttackMultiplierIndexRequest>
{
    /// <summary>
    /// Must rise, because ResetSelection stops counting at the first one that costs too much.
    /// </summary>
    [Designer]
    private int[] m_multipliers = [1, 2, 3];

    /// <summary>
    /// Shares its index with m_multipliers, so it needs at least as many entries.
    /// </summary>
    [Designer]
    private MultiplierButtonVisual[] m_multiplierBgVisuals = [Visual("blue", "blue"), Visual("violet", "violet"), Visual("red", "red")];

    private UiText m_multiplierText = null!;
    private UiImage m_multiplierBgImage = null!;
    private UiImage m_bombBgImage = null!;
    private int m_selectedMultiplierIndex;
    /// <summary>
    /// A count, not an index: at 2, the indices 0 and 1 can be chosen.
    /// </summary>
    private int m_maxSelectableMultiplierIndex;

    public Button Button { get; private set; } = null!;

    /// <summary>A single attack pays for one hit only.</summary>
    private bool HasChoice => m_maxSelectableMultiplierIndex > 1;

    /// <summary>Offers only what the player's attacks can pay for.</summary>
    public void ResetSelection()
    {
        // With [1, 2, 3], two attacks give 2, five give 3 and none gives 0.
        m_maxSelectableMultiplierIndex = m_multipliers.TakeWhile(multiplier => multiplier <= UserInventory.Default.AttackCount).Count();
        int last = m_maxSelectableMultiplierIndex - 1;
        // Index 2 with two attacks left gives last = 1, so the choice falls to x2. A choice below
        // the last step stays.
        if (m_selectedMultiplierIndex >= last)
        {
            // Without attacks last is -1, and the index must still point into m_multipliers.
            m_selectedMultiplierIndex = Math.Max(last, 0);
            if (AttackManager.HasInstance())
                AttackManager.Instance.SetMultiplier(m_multipliers[m_selectedMultiplierIndex]);
        }

        Button.IsInteractable = HasChoice;
        RefreshVisuals();
    }

    public void OnMultiplierButtonClicked()
    {
        int before = m_selectedMultiplierIndex;
        // Three steps run 0, 1, 2, 0. Max keeps the divisor from being zero when there are no
        // attacks.
        m_selectedMultiplierIndex = (before + 1) % Math.Max(m_maxSelectableMultiplierIndex, 1);
        RefreshVisuals();
        if (m_selectedMultiplierIndex != before)
            EventManager.Global.SendEvent(new AttackMultiplierButtonClickedEvent(m_multipliers[m_selectedMultiplierIndex]));
    }

    public void OnEventReceived(ref AttackSessionCompleteAnimationCompletedEvent evt)
    {
        // Sends no click event; AttackUIManager resets its own label on this same event.
        m_selectedMultiplierIndex = 0;
        RefreshVisuals();
    }

    /// <summary>
    /// The answer goes back through the ref event. An unknown multiplier gives -1 from IndexOf and
    /// is answered with 0.
    /// </summary>
    public void OnEventReceived(ref AttackMultiplierIndexRequest evt) => evt.Index = Math.Max(Array.IndexOf(m_multipliers, evt.SelectedMultiplier), 0);

    internal static AttackMultiplierButton Add(Transform parent, Vector2 place)
    {
        UiImage slab = parent.AddIcon("ui/round_blue", 190f, place);
        slab.SceneObject.Name = "Multiplier";
        UiText text = slab.Transform.AddText("", TextLook.Title, new Vector2(0f, 8f), 150f);
        UiImage ground = slab.Transform.AddIcon("ui/medallion_blue", 92f, new Vector2(70f, 74f));
        ground.Transform.AddIcon("attacks/bomb", 70f);
        Button button = slab.AsButton();
        return slab.SceneObject.AddComponent<AttackMultiplierButton>(b =>
        {
            b.Button = button;
            b.m_multiplierText = text;
            b.m_multiplierBgImage = slab;
            b.m_bombBgImage = ground;
        });
    }

    protected override void OnCreated()
    {
        Button.Clicked.Add(OnMultiplierButtonClicked);
        this.Listen<AttackSessionCompleteAnimationCompletedEvent>();
        this.Listen<AttackMultiplierIndexRequest>();
    }

    protected override void OnEnabled() => ResetSelection();

    private static MultiplierButtonVisual Visual(string slab, string bombGround) =>
        new(Kit.GetSprite($"ui/round_{slab}"), Kit.GetSprite($"ui/medallion_{bombGround}"));

    private void RefreshVisuals()
    {
        m_multiplierText.Text = $"x{m_multipliers[m_selectedMultiplierIndex]}";
        (m_multiplierBgImage.Sprite, m_bombBgImage.Sprite) = HasChoice ? m_multiplierBgVisuals[m_selectedMultiplierIndex] : Visual("grey", "cream");
    }

    [Designer]
    private record struct MultiplierButtonVisual(Sprite ButtonSprite, Sprite BombBackgroundSprite);
}
