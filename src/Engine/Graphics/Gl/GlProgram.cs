/*
 * Links a shader's fragment source with one shared vertex shader and records where its uniforms
 * are. Use makes the program current and hands it the matrix; Set then fills in the shader's own
 * properties, which reach only the program in use. Sampler units are fixed in the constructor, in
 * the order in which the device binds textures.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Tallbrook.Engine.Graphics.Gl;

/// <summary>The compiled form of a <see cref="Shader"/>.</summary>
internal sealed class GlProgram : GlObject
{
    /// <summary>
    /// Locations 0 to 3 match the attributes that GlDevice sets up. v_world is the position before
    /// the matrix, so fragment shaders can work in world units.
    /// </summary>
    private const string VertexSource = """
        #version 330 core
        layout(location = 0) in vec3 a_position;
        layout(location = 1) in vec4 a_color;
        layout(location = 2) in vec2 a_uv;
        layout(location = 3) in vec2 a_uv1;
        uniform mat4 u_worldToClip;
        out vec2 v_world;
        out vec4 v_color;
        out vec2 v_uv;
        out vec2 v_uv1;

        void main()
        {
            v_world = a_position.xy;
            v_color = a_color;
            v_uv = a_uv;
            v_uv1 = a_uv1;
            // Nothing is cut off for being too near or too far.
            gl_Position = vec4((u_worldToClip * vec4(a_position, 1.0)).xy, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// Goes in front of the shader's source, which therefore can't bring its own #version. The line
    /// count restarts so that the driver's messages fit that source.
    /// </summary>
    private const string FragmentHeader = """
        #version 330 core
        in vec2 v_world;
        in vec4 v_color;
        in vec2 v_uv;
        in vec2 v_uv1;
        out vec4 o_color;
        uniform sampler2D _MainTex;
        #line 1

        """;

    // Software has a fast way for shaders that only multiply, but misreads uniforms there. The maximum keeps them off it.
    private const string GuardHeader = "#define main shade\n#line 1\n";
    /// <summary>
    /// The header renames the shader's main to shade, and this main runs it and clamps the result:
    /// -0.2 becomes 0, 0.7 stays. The blank line keeps #undef on a line of its own.
    /// </summary>
    private const string GuardFooter = """

        #undef main
        void main()
        {
            shade();
            o_color = max(o_color, 0.0);
        }
        """;

    private readonly GL m_gl;
    private readonly uint m_program;
    private readonly int m_worldToClip;
    /// <summary>
    /// In the order of the shader's ValueIds. A property that the linker dropped keeps type 0,
    /// which Set passes over.
    /// </summary>
    private readonly (int Location, UniformType Type)[] m_values;

    public GlProgram(GL gl, Graveyard graveyard, Shader shader)
        : base(graveyard)
    {
        m_gl = gl;
        m_program = gl.CreateProgram();
        uint vertex = Compile(ShaderType.VertexShader, VertexSource, shader.Name);
        string source = shader.ValueIds.Length == 0 ? shader.FragmentSource : GuardHeader + shader.FragmentSource + GuardFooter;
        uint fragment = Compile(ShaderType.FragmentShader, FragmentHeader + source, shader.Name);
        gl.LinkProgram(m_program);
        gl.GetProgram(m_program, ProgramPropertyARB.LinkStatus, out int isLinked);
        if (isLinked == 0)
            throw new InvalidOperationException($"The shader \"{shader.Name}\" can't be linked: {gl.GetProgramInfoLog(m_program)}");
        // They are still attached, so the driver keeps them until the program is deleted.
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);

        m_worldToClip = gl.GetUniformLocation(m_program, "u_worldToClip");
        m_values = new (int, UniformType)[shader.ValueIds.Length];
        gl.GetProgram(m_program, ProgramPropertyARB.ActiveUniforms, out int count);
        // The driver lists uniforms in its own order, so each is matched by name. Those that
        // aren't among ValueIds give -1 and are left out.
        for (uint i = 0; i < count; i++)
        {
            string name = gl.GetActiveUniform(m_program, i, out _, out UniformType type);
            int place = Array.IndexOf(shader.ValueIds, ShaderProperty.Id(name));
            if (place >= 0)
                m_values[place] = (gl.GetUniformLocation(m_program, name), type);
        }

        gl.UseProgram(m_program);
        gl.Uniform1(gl.GetUniformLocation(m_program, "_MainTex"), 0);
        // Unit 0 is the main texture, so extra texture i reads unit i + 1, where SetTextures binds
        // it.
        for (int i = 0; i < shader.TextureIds.Length; i++)
            gl.Uniform1(gl.GetUniformLocation(m_program, ShaderProperty.NameOf(shader.TextureIds[i])), i + 1);
    }

    public unsafe void Use(in Matrix4x4 worldToClip)
    {
        m_gl.UseProgram(m_program);
        // Rows of our matrices are the columns of GLSL's.
        fixed (Matrix4x4* matrix = &worldToClip)
            m_gl.UniformMatrix4(m_worldToClip, 1, false, (float*)matrix);
    }

    /// <summary>Sets the shader's own properties while the program is in use.</summary>
    public void Set(ReadOnlySpan<Vector4> values)
    {
        // values[i] belongs to ValueIds[i]; more values than ids would run past m_values.
        for (int i = 0; i < values.Length; i++)
        {
            (int location, UniformType type) = m_values[i];
            Vector4 value = values[i];
            // Each value comes as four floats, and a narrower uniform takes the first ones: a vec2
            // gets X and Y. The driver refuses a call that doesn't fit the uniform's type.
            switch (type)
            {
                case UniformType.Float:
                    m_gl.Uniform1(location, value.X);
                    break;
                case UniformType.FloatVec2:
                    m_gl.Uniform2(location, value.X, value.Y);
                    break;
                case UniformType.FloatVec3:
                    m_gl.Uniform3(location, value.X, value.Y, value.Z);
                    break;
                case UniformType.FloatVec4:
                    m_gl.Uniform4(location, value);
                    break;
            }
        }
    }

    /// <summary>
    /// Only queues the number, since a finalizer's thread has no context to delete it in.
    /// </summary>
    protected override void Bury(Graveyard graveyard) => graveyard.Add(static (gl, id) => gl.DeleteProgram(id), m_program);

    private uint Compile(ShaderType type, string source, string name)
    {
        uint part = m_gl.CreateShader(type);
        m_gl.ShaderSource(part, source);
        m_gl.CompileShader(part);
        m_gl.GetShader(part, ShaderParameterName.CompileStatus, out int isCompiled);
        if (isCompiled == 0)
            throw new InvalidOperationException($"The shader \"{name}\" can't be compiled: {m_gl.GetShaderInfoLog(part)}");
        // The constructor links what is attached here, so m_program has to exist before the first
        // call.
        m_gl.AttachShader(m_program, part);
        return part;
    }
}
