using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;

namespace Tallbrook.Ui;

/// <summary>Shows its image while the lives that it is told are below their maximum.</summary>
public sealed class LivesViewPlusIconConsumer : Component, IConsumer<int>
{
    public UiImage Image { get; set; } = null!;

    public IntVariable Variable { get; set; } = null!;

    public void Consume(int value) => Image.Enabled = value < Variable.Max;
}
