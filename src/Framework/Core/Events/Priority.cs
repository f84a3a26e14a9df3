namespace Tallbrook.Framework.Core;

/// <summary>When a listener hears of an event: lower values first. Numbers in between work as well.</summary>
public enum Priority
{
    Critical = 0,
    VeryHigh = 10,
    High = 20,
    Normal = 30,
    Low = 40,
    VeryLow = 50,
    Last = 60,
}
