/*
 * Tells EaseSelector which field to read; a default selector is built-in.
 */
namespace Tallbrook.Framework.Tween;

public enum EaseType : byte
{
    BuiltIn = 0,
    EaseAsset = 5,
}
