using System.Runtime.CompilerServices;

namespace Tallbrook.Ui;

/// <summary>Blocks input, if it is blockable, and unblocks it whoever else has blocked. <see cref="ScreenHold"/> restores what it found.</summary>
public sealed class InputBlockScope : IDisposable
{
    public InputBlockScope([CallerFilePath] string file = "") => GlobalInputBlocker.Instance.BlockInput(ignoreBlockable: false, file);

    public void Dispose() => GlobalInputBlocker.Instance.UnblockInput();
}
