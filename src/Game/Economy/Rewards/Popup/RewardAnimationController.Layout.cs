/*
 * Builds the popup's scene once and hands its parts to the controller. Add sets up the pools,
 * canvas, background, header, otter, chests, places and prompts, fills the controller's fields in
 * the component's initialiser, and ends with Cleanup so that the popup starts hidden. The helpers
 * build single parts. The order of the lists of chests and places matters, because lookups fall
 * back on the last entry.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

public sealed partial class RewardAnimationController
{
    /// <summary>
    /// The largest number of rewards with a layout of its own. Seven kinds get the layout for five,
    /// and the other two are granted without an icon.
    /// </summary>
    private const int MostPlaces = 5;
    /// <summary>
    /// The size at which a chest is built, before its default scale enlarges it.
    /// </summary>
    private const float ChestSize = 150f;

    /// <summary>
    /// The particles are kept as the custom reference, where the play and stop methods look for
    /// them.
    /// </summary>
    private static readonly PoolTemplate s_shine = new("reward_shine", PrefabPool.NeverReturn, static root =>
        root.CustomReference = root.Transform.AddParticles("rewards/shine"), isRect: true);

    public static RewardAnimationController Add(Transform parent, List<KeyValue<RewardType, RewardContainer>> containers)
    {
        parent.AddPool(CollectIcon.Template);
        parent.AddPool(s_shine);
        Canvas canvas = parent.AddScreen("Reward popup", CanvasOrder.Rewards);
        Transform root = canvas.Transform;
        // Starts invisible; opening the popup fades it in. The rewards wait for 95% of those 0.3
        // s, about 0.285 s.
        UiImage background = root.AddStage(alpha: 0f);
        return canvas.SceneObject.AddComponent<RewardAnimationController>(popup =>
        {
            popup.m_canvas = canvas;
            popup.m_containers = containers;
            popup.m_bgFadeAnimation = background.SceneObject.AddComponent<GraphicAlphaAnimation>(a =>
            {
                a.Target = background;
                a.SetIn(1f, 0.3f, JTEase.OutQuad);
                a.SetOut(0f, 0.3f, JTEase.OutQuad);
            });

            popup.m_worldRaceCup = root.AddIcon("tournament/cup", 340f, new Vector2(0f, 700f)).SceneObject;
            RectTransform header = root.AddRect("Header", new Vector2(0f, 700f), Vector2.Zero);
            popup.m_headerTextParent = header.SceneObject;
            popup.m_headerTextsParent = header;
            // Replaces the property's own default of 1.55. SetHeaderTexts divides it by the
            // multiplier, so a multiplier of 2 gives a scale of 0.575.
            popup.DefaultHeaderTextScale = 1.15f;
            UiText title = header.AddRibbon("", Hue.Red);
            popup.m_headerTexts = [title];

            popup.m_otterAnimation = AddOtter(root);

            RectTransform chestPlace = root.AddRect("Chests", new Vector2(0f, -390f), Vector2.Zero);
            popup.m_chestVisualParent = chestPlace.SceneObject;
            // GetValues sorts by value, so Skip(1) leaves out None only as long as None is the
            // lowest.
            popup.m_chestVisuals =
            [
                .. Enum.GetValues<ChestType>().Skip(1)
                    .Select(type => new KeyValue<ChestType, RewardChestAnimator>(type, AddChest(chestPlace, type))),
            ];
            // Built in rising order, so that the fallback for larger numbers is the layout with
            // the most places.
            popup.m_positionReferences =
                [.. Enumerable.Range(1, MostPlaces).Select(count => new KeyValue<int, List<Transform>>(count, AddPlaces(root, count)))];

            // Both prompts share this place, so the one for opening has to shrink away before the
            // one for collecting shows.
            Vector2 promptPlace = new(0f, -790f);
            popup.m_tapToCollectText = root.AddRect("Collect", promptPlace, Vector2.Zero).SceneObject;
            TapToContinue.Add(popup.m_tapToCollectText.Transform, "Tap to collect");
            popup.m_tapToOpenText = root.AddRect("Open", promptPlace, Vector2.Zero).SceneObject;
            // Left empty here; the chest show writes the text before it switches the prompt on.
            TapToContinue.Add(popup.m_tapToOpenText.Transform, "");
            popup.m_tapToOpenOrContinueText = popup.m_tapToOpenText.GetComponentInChildren<UiText>(includeInactive: true)!;
            popup.m_labels = [popup.m_worldRaceCup, title.Transform.Parent!.SceneObject, popup.m_tapToCollectText, popup.m_tapToOpenText];
            // Shrink expects an AnimationGroup on every label in this list, so a new label has to
            // go through here too.
            Array.ForEach(popup.m_labels, PopWhenShown);
            // Has to come last, since it uses the canvas, labels, chests and places assigned
            // above.
            popup.Cleanup();
        });
    }

    /// <summary>
    /// The group reacts to the label being switched on, so showing one takes no more than
    /// SetActive(true).
    /// </summary>
    private static void PopWhenShown(SceneObject label) => label.AddComponent<AnimationGroup>(group =>
    {
        group.Animations = [label.Transform.AddPop()];
        group.UseEnabledCallbacks = true;
    });

    /// <summary>Up to three stand in one row, more in two.</summary>
    private static List<Transform> AddPlaces(Transform parent, int count)
    {
        // Rounds up, so an odd one stands above: five give three and two, four give two and two.
        // Up to three leave none for the lower row.
        int upper = count <= 3 ? count : (count + 1) / 2;
        // The upper row comes first in the list, so the first rewards fill it. A single row stands
        // at 220, between the two rows at 430 and 70.
        return [.. parent.AddPlaces(upper, 320f, count <= 3 ? 220f : 430f), .. parent.AddPlaces(count - upper, 320f, 70f)];
    }

    /// <summary>He stands where there is no chest.</summary>
    private static LocalScaleAnimation AddOtter(Transform parent)
    {
        Transform otter = parent.AddIcon("ui/otter_cheering", 560f, new Vector2(0f, -420f)).Transform;
        return otter.SceneObject.AddComponent<LocalScaleAnimation>(a =>
        {
            a.Target = otter;
            a.SetIn(Vector3.One, 0.35f, JTEase.OutBack);
            a.SetOut(Vector3.Zero, 0.2f, JTEase.InQuad);
        });
    }

    /// <summary>
    /// A type without a gift box of its own gets the red chest.
    /// </summary>
    private static RewardChestAnimator AddChest(Transform parent, ChestType type)
    {
        RectTransform root = parent.AddRect($"{type}", Vector2.Zero, Vector2.Zero);
        root.AddRays(ChestSize * 1.9f).Color = Color.FromHex("#ffe27a");
        RectTransform inside = type switch
        {
            ChestType.GiftboxPurple => ChestParts.AddGiftBox(root, "violet", ChestSize),
            ChestType.GiftboxPink => ChestParts.AddGiftBox(root, "pink", ChestSize),
            ChestType.GiftboxBlue => ChestParts.AddGiftBox(root, "blue", ChestSize),
            _ => ChestParts.AddChest(root, "red", ChestSize),
        };
        Animator animator = root.AddAnimator(type == ChestType.Chest ? "reward_chest" : "reward_gift");
        return root.SceneObject.AddComponent<RewardChestAnimator>(chest =>
        {
            chest.Animator = animator;
            // Rewards leave from inside the box, so their start follows this transform.
            chest.RewardSpawnTransform = inside;
            // 500 / 150 is about 3.33, which brings the chest to a size of 500 whatever ChestSize
            // is.
            chest.DefaultScale = new Vector3(500f / ChestSize);
            chest.OpenAnimationDuration = 0.3f;
        });
    }
}
