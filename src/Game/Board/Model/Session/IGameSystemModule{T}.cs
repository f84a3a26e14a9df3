/*
 * Lets a system split its work into parts that follow its steps and receive the system itself.
 * OnCreate and DestroyModule frame the system's lifetime, while the other steps and Dispose recur
 * with each session.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>A part of a system; see <see cref="GameSystem"/> for the steps.</summary>
public interface IGameSystemModule<T> : IDisposable
    where T : GameSystem<T>
{
    void OnCreate();

    void BindDependencies(GameSession session, T system, IDependencyContainer boardContainer, IDependencyContainer sceneContainer);

    void ResolveDependencies(GameSession session, T system, IDependencyContainer boardContainer, IDependencyContainer sceneContainer);

    void SubscribeToEvents(GameSession session, T system, EventManager eventManager);

    void Initialize(GameSession session, T system);

    void LateInitialize(GameSession session, T system);

    void DestroyModule();
}
