using Tallbrook.Engine.Assets;

namespace Tallbrook.Meta;

/// <summary>Another player, as far as attacks know him.</summary>
[Designer]
public record struct OpponentData
{
    public string Id;
    public string UserName;
    public string CityName;
    public int ShieldCount;

    /// <summary>He demolished a building and is due for revenge; otherwise a shield held, and a reward waits.</summary>
    public bool IsAttackSuccess;

    public long CreationDateMs;

    /// <summary>In tickets.</summary>
    public int StolenMoney;

    /// <summary>A JSON object with the text of a <see cref="JsonDataSource"/> under each building's name.</summary>
    public string? CityData;
}
