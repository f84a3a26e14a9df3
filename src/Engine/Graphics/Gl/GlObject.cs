using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Tallbrook.Engine.Graphics.Gl;

/// <summary>
/// Something that lives in the graphics driver. It is given back at once when its owner is destroyed, and at the start of the
/// next frame when its owner was collected.
/// </summary>
internal abstract class GlObject(GlObject.Graveyard graveyard) : IDisposable
{
    ~GlObject() => Bury(graveyard);

    /// <summary>Whether it belongs to the device with that graveyard: an earlier one took its objects along.</summary>
    public bool IsOf(Graveyard other) => graveyard == other;

    /// <summary>Main thread only.</summary>
    public virtual void Dispose()
    {
        Bury(graveyard);
        graveyard.Clear();
        GC.SuppressFinalize(this);
    }

    /// <summary>May run on the thread of the garbage collector.</summary>
    protected abstract void Bury(Graveyard graveyard);

    /// <summary>Numbers of driver objects that nobody uses any more.</summary>
    public sealed class Graveyard(GL gl)
    {
        private readonly ConcurrentQueue<(Action<GL, uint> Delete, uint Id)> m_dead = new();
        private bool m_isClosed;

        public void Add(Action<GL, uint> delete, uint id) => m_dead.Enqueue((delete, id));

        public void Clear()
        {
            while (!m_isClosed && m_dead.TryDequeue(out (Action<GL, uint> Delete, uint Id) dead))
                dead.Delete(gl, dead.Id);
        }

        /// <summary>For the end of the device, after which there is nobody to tell.</summary>
        public void Close()
        {
            Clear();
            m_isClosed = true;
        }
    }
}
