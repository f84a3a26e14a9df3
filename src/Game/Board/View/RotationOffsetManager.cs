/*
 * Makes the generic offset manager work on rotations held as quaternions.
 */
using System.Numerics;

namespace Tallbrook.Board.View;

public sealed class RotationOffsetManager : GraphicOffsetManager<Quaternion>;
