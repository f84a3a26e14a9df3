namespace Tallbrook.Board.Match;

/// <summary>Two slots side by side whose special pieces would act together.</summary>
public readonly record struct MatchBoosterCombo(int First, int Second, int Score);
