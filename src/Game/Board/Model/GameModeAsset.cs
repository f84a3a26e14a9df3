using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>What a session is made of: its systems, its items and its scene.</summary>
public sealed class GameModeAsset : DataAsset
{
    /// <summary>Under this name the mode is asked for.</summary>
    public string RemoteName => throw new NotImplementedException();

    /// <summary>The systems in the order in which their steps run. Those that come later hear events first.</summary>
    public void GetSystems(List<GameSystem> systems) => throw new NotImplementedException();

    public string GetSceneName() => throw new NotImplementedException();

    public ItemDatabase GetItemDatabase() => throw new NotImplementedException();
}
