namespace Tallbrook.Ui;

/// <summary>Blocks input, if it is blockable, and unblocks it whoever else has blocked. <see cref="ScreenHold"/> restores what it found.</summary>
public sealed class InputBlockScope : IDisposable
{
    public InputBlockScope() => GlobalInputBlocker.Instance.BlockInput(ignoreBlockable: false);

    public void Dispose() => GlobalInputBlocker.Instance.UnblockInput();
}
