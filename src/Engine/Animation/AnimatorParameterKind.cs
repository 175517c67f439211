namespace Ironvale.Engine;

public enum AnimatorParameterKind
{
    /// <summary>Set until a transition takes it.</summary>
    Trigger,
    Bool,
    Int,
    Float,
}
