using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.Model;

/// <summary>The game modes that a loading screen is meant for.</summary>
public sealed class LoadingScreenGameModePointer : DataAsset
{
    [Designer]
    public GameModeAsset?[] GameModes { get; set; } = [];

    [PublicAPI]
    public bool Contains(string? gameModeName) => GameModes.Any(mode => mode.Exists() && mode.RemoteName == gameModeName);
}
