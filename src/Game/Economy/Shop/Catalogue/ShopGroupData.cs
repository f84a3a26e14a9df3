namespace Tallbrook.Economy;

/// <summary>Goods of a bundle of which the player gets equally many.</summary>
/// <param name="Timed">The amount is a number of seconds.</param>
/// <param name="TimedText">The amount is written as a time.</param>
/// <param name="Keys">The variables to which the amount is added.</param>
public readonly record struct ShopGroupData(bool Timed, bool TimedText, int Amount, List<ShopVariableWrapper>? Keys);

/// <param name="Key">The name of a variable.</param>
public readonly record struct ShopVariableWrapper(string Key);
