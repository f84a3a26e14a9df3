/*
 * Keeps the haptics in step with the stored "Bool_VibrationsEnabled" variable: OnStart applies its
 * value once and then subscribes, and later changes come in through OnEventReceived.
 */
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Screens;

/// <summary>Hands the player's setting on to the haptics.</summary>
public sealed class VibrationEnabledStateTracker : SingletonBehaviour<VibrationEnabledStateTracker>, IEventHandler<ChangeEvent<bool>>
{
    private BoolVariable? m_vibrationsEnabled;

    public static void SetVibrationState(bool enabled) => NorbelVibration.SetEnabled(enabled);

    public void OnEventReceived(ref ChangeEvent<bool> evt) => SetVibrationState(evt.NewValue);

    protected override void OnStart()
    {
        try
        {
            // A refused instance stops here, before it looks up the variable or subscribes.
            if (!SetupInstance(persistOnLoad: true))
                return;
            m_vibrationsEnabled = Variable.Get<BoolVariable>("Bool_VibrationsEnabled");
            SetVibrationState(m_vibrationsEnabled.Value);
            m_vibrationsEnabled.AddValueChangedListener(this);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("VibrationEnabledStateTracker.Start() failed", exception));
        }
    }

    /// <summary>
    /// The field is still null if OnStart stopped early, and then there is no listener to remove.
    /// </summary>
    protected override void OnDestroyed() => m_vibrationsEnabled?.RemoveValueChangedListener(this);
}
