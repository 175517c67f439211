namespace Ironvale.Engine;

/// <summary>A value that a shader asks for.</summary>
/// <param name="Property">See <see cref="Shader.Property"/>.</param>
/// <param name="Kind">Decides how the value is handed over.</param>
/// <param name="Length">How many values an array has; 1 for single ones.</param>
/// <param name="Default">What it reads when neither the material nor a global sets it.</param>
internal sealed record ShaderUniform(string Name, int Property, UniformKind Kind, int Length, Vector4 Default);
