using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Asks for the game mode and the level that would be played next.</summary>
[PublicAPI]
public struct SessionInfoRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public GameModeAsset? GameModeAsset { get; set; }

    public LevelV2? NextLevel { get; set; }
}
