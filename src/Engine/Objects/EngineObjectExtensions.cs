using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Engine;

/// <summary>The existence test for engine objects: false for null and for destroyed objects.</summary>
public static class EngineObjectExtensions
{
    public static bool Exists([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false };
}
