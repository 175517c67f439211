using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Engine;

/// <summary>The one test for "is there such an object": false for null and for what was destroyed.</summary>
public static class EngineObjectExtensions
{
    public static bool Exists([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false };
}
