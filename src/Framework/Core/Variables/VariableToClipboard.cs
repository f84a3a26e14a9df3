using System.Globalization;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

public sealed class VariableToClipboard : Component
{
    public Variable Variable { get; set; } = null!;

    public void Copy()
    {
        string text = Convert.ToString(Variable.GetValueAsObject(), CultureInfo.InvariantCulture) ?? "";
        EngineLog.Info($"Copy {text}");
        EngineHost.Current.Platform.ClipboardText = text;
    }
}
