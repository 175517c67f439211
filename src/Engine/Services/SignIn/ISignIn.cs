namespace Ironvale.Engine;

/// <summary>An outside account that the player can sign in to. Its id is a secret that only its owner can know.</summary>
public interface ISignIn
{
    bool IsSignedIn { get; }

    /// <summary>Unguessable, so that whoever names it is believed. Never log it.</summary>
    string UserId { get; }

    string UserName { get; }

    /// <summary>Answers in a later frame, in every case: whether it went well, and a message.</summary>
    void Authenticate(Action<bool, string> done);
}
