namespace Tallbrook.Framework.Memory;

/// <summary>Takes large values without copying them.</summary>
public delegate T RefFunc<T1, T2, T>(ref T1 arg1, ref T2 arg2);
