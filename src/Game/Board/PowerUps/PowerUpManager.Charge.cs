/*
 * Turns the destruction of top-level items into uses of power-ups. The event handler picks the
 * power-up by the item's chain, AnimateAndCharge flies the picture to the button, and AddCharge
 * then books the charge and tells the view. The running sums in m_charges are made anew in
 * ResolveDependencies, so a session starts from zero. The handler is subscribed in
 * SubscribeToEvents, and there only if the mode is Charge and the level has none of PowerUpFlags.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.PowerUps;

/// <content>In <see cref="PowerUpMode.Charge"/>, destroyed items of the highest level earn uses.</content>
public sealed partial class PowerUpManager : IEventHandler<WillDestroyItemEvent>
{
    /// <summary>A level with one of these charges nothing.</summary>
    public const LevelFlags PowerUpFlags = LevelFlags.DisableSwapPowerUp | LevelFlags.DisableGunPowerUp | LevelFlags.DisableHammerPowerUp;

    /// <summary>Sums of charges may fall a little short.</summary>
    private const float ChargeTolerance = 0.001f;

    private const float ChargeFlightSeconds = 1f;
    private const float ChargeFlightBend = 1.5f;
    private const float ChargeFlightDepth = -0.75f;
    private const int ChargeFlightSamples = 64;

    [Designer(Min = 0)]
    private float m_maxCharge = 1f;

    /// <summary>
    /// With the defaults two items earn a use: 0.5 + 0.5 = 1.0 reaches 0.999, and 0.001 stays as
    /// the start of the next one.
    /// </summary>
    [Designer(Min = 0)]
    private float m_chargePerMaxLevel = 0.5f;

    /// <summary>
    /// Compared for equality, so an item above this level charges nothing either.
    /// </summary>
    [Designer]
    private int m_maxLevel = 5;

    /// <summary>Each one charges the power-up of the same index.</summary>
    [Designer]
    private ChainId[] m_chargeChains = [];

    /// <summary>
    /// Has the length of m_chargeChains, and its index is also used on m_powerUpDefinitions, so
    /// there must not be more chains than power-ups.
    /// </summary>
    private float[] m_charges = [];

    /// <summary>What earns a use.</summary>
    public float MaxCharge => m_maxCharge - ChargeTolerance;

    public void OnEventReceived(ref WillDestroyItemEvent evt)
    {
        // Array.IndexOf gives the first match, so a chain that is listed twice charges the earlier
        // power-up.
        int index = evt.Item.Level == m_maxLevel ? Array.IndexOf(m_chargeChains, new ChainId(evt.Item.Chain)) : -1;
        if (index < 0)
            return;
        EngineLog.Info("Before destroy");
        AnimateAndCharge(index, evt.Item).Forget();
    }

    /// <summary>Earns one use at most.</summary>
    public void AddCharge(int i, float charge)
    {
        m_charges[i] += charge;
        if (m_charges[i] >= MaxCharge)
        {
            m_powerUpDefinitions[i].AddCount(1);
            // Subtracts instead of resetting, so what exceeds the threshold counts towards the
            // next use.
            m_charges[i] -= MaxCharge;
        }

        m_view.SetCharge(i, m_charges[i]);
    }

    /// <summary>Lets the item's picture fly to the button first, if nobody else has taken it.</summary>
    public async Promise AnimateAndCharge(int index, Item item)
    {
        GameSession session = Session;
        GraphicManager graphics = session.GraphicManager;
        if (graphics.TryReleaseOwnership(item, out GraphicHandle graphic))
        {
            graphics.BringToFront(graphic);
            TweenPathData path = GetChargePath(graphics.GetPosition(graphic), m_view.GetChargePosition(index) with { Z = 0f });
            // A wait that yields false leaves here, and then nothing is charged.
            if (!await session.WaitAsync(graphics.AnimatePath(graphic, path, ChargeFlightSeconds, JTEase.OutInQuad)))
                return;
            graphics.ReleaseGraphic(graphic);
        }

        // Also reached at once, without a flight, when the picture could not be taken over.
        AddCharge(index, m_chargePerMaxLevel);
    }

    private static TweenPathData GetChargePath(Vector3 start, Vector3 end)
    {
        float bend = Chance.Shared.Next(2) == 0 ? ChargeFlightBend : -ChargeFlightBend;
        UList<Vector3> points = TweenPathUtility.GetBentPath(start, end, bend, Allocator.Temp, normalizeBend: true, randomizeCurveDirection: true);
        // Gives depth to the second point alone, so the path leaves and arrives at the depths of
        // its ends.
        points[1].Z = ChargeFlightDepth;
        return TweenPathUtility.GetPathFromPoints(
            points, ChargeFlightSamples, TweenPathDurationMode.DistanceBased, SampleDistributionMode.DistanceBased, tension: 0f);
    }
}
