using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

internal static class RewardPools
{
    /// <summary>Gives the template a pool that lives as long as the parent. Instances are made when they are first needed.</summary>
    public static void AddPool(this Transform parent, PoolTemplate template) =>
        PrefabPool.Add(parent, template, minCapacity: 0, maxCapacity: 16);

    /// <summary>For what stays with its renter while the scene is switched off, like the rows of a list.</summary>
    public static void AddKeptPool(this Transform parent, PoolTemplate template, int maxCapacity = 64) =>
        PrefabPool.Add(parent, template, minCapacity: 0, maxCapacity).RecallAllOnDisable = false;

    /// <summary>Rents an instance and puts it in the middle of the parent, upright.</summary>
    public static PoolObject RentBelow(this PoolTemplate template, Transform parent, float scale = 1f)
    {
        PoolObject instance = PrefabPool.Rent(template);
        instance.Transform.SetParent(parent, keepWorldPlace: false);
        instance.Transform.LocalPosition = Vector3.Zero;
        instance.Transform.LocalRotation = Quaternion.Identity;
        instance.Transform.LocalScale = new Vector3(scale);
        return instance;
    }
}
