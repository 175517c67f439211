namespace Ironvale.Game;

/// <summary>The same thing over and over along a line: fences, buoys.</summary>
public sealed class PropRow : Behaviour
{
    [Authored] private Template? m_Piece;

    /// <summary>Seen from the object's own place.</summary>
    [Authored] private Vector3 m_End;

    /// <summary>Metres from one to the next.</summary>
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
