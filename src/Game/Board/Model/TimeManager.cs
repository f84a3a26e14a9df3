namespace Tallbrook.Board.Model;

/// <summary>Sets the speed of the game from all that slows it down or hurries it.</summary>
public sealed class TimeManager : GameSystem<TimeManager>
{
    public void SetMultiplier(object source, float multiplier) => throw new NotImplementedException();

    public void RemoveMultiplier(object source) => throw new NotImplementedException();

    /// <returns>1 for a source that has none.</returns>
    public float GetMultiplierValue(object source) => throw new NotImplementedException();

    public void ResetModifiers() => throw new NotImplementedException();
}
