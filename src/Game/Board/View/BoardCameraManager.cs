using System.Numerics;
using Tallbrook.Board.Model;

namespace Tallbrook.Board.View;

/// <summary>Fits the cameras to the board and lets it slide in.</summary>
public sealed class BoardCameraManager : GameSystem<BoardCameraManager>
{
    /// <summary>The nearest point that the player sees.</summary>
    public Vector3 ClampWorldPosInScreen(Vector3 worldPosition) => throw new NotImplementedException();

    public void ShakeCamera(CameraShakeParams shakeParams) => throw new NotImplementedException();
}
