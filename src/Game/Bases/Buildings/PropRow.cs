namespace Ironvale.Game;

/// <summary>Repeats a prop along a line, such as a fence or buoys.</summary>
public sealed class PropRow : Behaviour
{
    [Authored] private Template? m_Piece;

    /// <summary>End of the line, in local space.</summary>
    [Authored] private Vector3 m_End;

    /// <summary>Spacing in metres.</summary>
    [Authored] private float m_Step = 2;

    protected override void WhenCreated()
    {
        if (m_Piece == null)
            return;
        int count = Maths.Round(m_End.Length() / m_Step);
        for (int i = 0; i <= count; i++)
            World.Copy(m_Piece, Transform).Transform.LocalPosition = m_End * i / count;
    }
}
