namespace Tallbrook.Board.Specials;

/// <summary>Puts the states last that have come furthest and are worth most.</summary>
public readonly struct PropellerStateScoreComparer : IComparer<PropellerState>
{
    public int Compare(PropellerState x, PropellerState y) => Rate(x).CompareTo(Rate(y));

    private static float Rate(in PropellerState state) => state.HitIndices.Count + (5f * state.Score);
}
