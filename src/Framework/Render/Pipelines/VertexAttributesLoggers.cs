/*
 * Writes the attributes of VertexLayout.Common to the log, one entry each after a heading. The
 * base class does this without looking at its object; the canvas logger first requires a UiGraphic
 * beside it and logs an error otherwise, while the particle and trail loggers inherit Log
 * unchanged.
 */
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Render;

/// <summary>Tells developers what the vertices of its object are made of.</summary>
public abstract class VertexAttributesLogger : Component
{
    public virtual void Log()
    {
        EngineLog.Info("Vertex Attributes:", this);
        foreach (SerializableVertexAttribute attribute in VertexLayout.Common.Attributes)
            EngineLog.Info(attribute.ToString(), this);
    }
}

public sealed class CanvasVertexAttributesLogger : VertexAttributesLogger
{
    public override void Log()
    {
        if (SceneObject.GetComponent<UiGraphic>() is null)
            EngineLog.Error("Mesh not found", this);
        else
            base.Log();
    }
}

public sealed class ParticleVertexAttributesLogger : VertexAttributesLogger;

public sealed class TrailRendererVertexAttributesLogger : VertexAttributesLogger;
