namespace Ironvale.Engine;

/// <summary>A uniform declared by a shader.</summary>
/// <param name="Property">See <see cref="Shader.Property"/>.</param>
/// <param name="Kind">Decides how the value is uploaded.</param>
/// <param name="Length">The array length; 1 for single values.</param>
/// <param name="Default">Used if neither the material nor a global sets it.</param>
internal sealed record ShaderUniform(string Name, int Property, UniformKind Kind, int Length, Vector4 Default);
