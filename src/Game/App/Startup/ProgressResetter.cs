using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.App;

/// <summary>Takes the player back to the beginning.</summary>
[Designer]
public sealed class ProgressResetter
{
    public List<string> PrefsToDelete { get; set; } = ["level_trial_number"];

    /// <summary>For whoever reads the data; a reset reaches every variable.</summary>
    [PublicAPI]
    public List<Variable> VariablesToReset { get; set; } = [];

    public void Reset()
    {
        GlobalSave.DeleteAll();
        Config.ForgetRuntimeValues();
        Preferences preferences = EngineHost.Current.Platform.Preferences;
        PrefsToDelete.ForEach(preferences.Delete);
        preferences.Save();
        Variable.ReloadVariableValues();
    }
}
