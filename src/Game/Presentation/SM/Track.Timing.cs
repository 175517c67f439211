namespace Ironvale.Game.SM;

public abstract partial class Track
{
    /// <summary>When a track begins and ends, in seconds since its state was entered.</summary>
    public sealed class Timing
    {
        public float m_StartTime;

        /// <summary>Zero or less means the end of the state.</summary>
        public float m_EndTime = -1 / 30f;

        /// <summary>Its index in the track player's list.</summary>
        public int m_ID = -1;

        public bool IsValid() => m_ID >= 0;

        public int GetID() => m_ID;

        public Timing ShallowCopy() => (Timing)MemberwiseClone();
    }
}
