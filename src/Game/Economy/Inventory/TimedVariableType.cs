namespace Tallbrook.Economy;

/// <summary>What can be free for a time.</summary>
public enum TimedVariableType
{
    Lives = 0,
    PLB1 = 1,
    PLB2 = 2,
    PLB3 = 3,
}
