using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Tallbrook.Engine.Graphics.Gl;

/// <summary>
/// Something that lives in the graphics driver. It is given back when its owner is destroyed or collected; the driver
/// only hears of it at the start of the next frame, on the main thread.
/// </summary>
internal abstract class GlObject(GlObject.Graveyard graveyard) : IDisposable
{
    ~GlObject() => Bury(graveyard);

    /// <summary>Whether it belongs to the device with that graveyard: an earlier one took its objects along.</summary>
    public bool IsOf(Graveyard other) => graveyard == other;

    public virtual void Dispose()
    {
        Bury(graveyard);
        GC.SuppressFinalize(this);
    }

    /// <summary>May run on the thread of the garbage collector.</summary>
    protected abstract void Bury(Graveyard graveyard);

    /// <summary>Numbers of driver objects that nobody uses any more.</summary>
    public sealed class Graveyard
    {
        private readonly ConcurrentQueue<(Action<GL, uint> Delete, uint Id)> m_dead = new();

        public void Add(Action<GL, uint> delete, uint id) => m_dead.Enqueue((delete, id));

        public void Clear(GL gl)
        {
            while (m_dead.TryDequeue(out (Action<GL, uint> Delete, uint Id) dead))
                dead.Delete(gl, dead.Id);
        }
    }
}
