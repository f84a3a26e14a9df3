using Tallbrook.Framework.Core;

namespace Tallbrook.Meta;

/// <summary>Keeps a building's level and whether it is demolished. All buildings of an area share one set of bits for the latter.</summary>
public abstract class BuildingDataSource(BuildingDetails buildingDetails)
{
    private readonly BuildingDetails m_buildingDetails = buildingDetails;

    private int Bit => m_buildingDetails.Order % 32;

    public virtual int GetLevel() => Read(GetLevelKey());

    public virtual void SetLevel(int level) => Write(GetLevelKey(), level);

    public virtual bool GetDemolishState() => Unpack(Read(GetDemolishStateKey()));

    public virtual void SetDemolishState(bool lockedState) => Write(GetDemolishStateKey(), Pack(Read(GetDemolishStateKey()), lockedState));

    public string GetLevelKey() => $"building_{m_buildingDetails.CityOrder}_{m_buildingDetails.Order}_level";

    public string GetDemolishStateKey() => $"building_{m_buildingDetails.CityOrder}_demolish_state";

    public int Pack(int packed, bool lockedState) => BitPacker.Pack(packed, stride: 1, Bit, lockedState ? 1 : 0);

    public bool Unpack(int packed) => BitPacker.Unpack(packed, stride: 1, Bit) == 1;

    /// <summary>0 for a key that was never written.</summary>
    protected abstract int Read(string key);

    protected abstract void Write(string key, int value);
}
