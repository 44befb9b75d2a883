namespace Cindervale;

// The record and the piece that lies in the room for it.
public partial class GibStruct
{
    /// <summary>While its room is built, and nobody carries it.</summary>
    [NotSaved] public Gib? gib;

    /// <summary>Writes where the piece is and how it moves into the record.</summary>
    public void UpdateWithBehaviourValues()
    {
        if (!gib.Exists())
            return;
        position = gib.Object.Position;
        velocity = gib.thisRigidbody?.Velocity ?? Vector2.Zero;
        angularVelocity = gib.thisRigidbody?.Spin ?? 0f;
        localRotationZ = gib.CanRotate ? gib.Object.LocalAngle : 0f;
        useLayer_behind = gib.SortingLayerCanChange && gib.spriteRenderer.SortingLayer == SortingLayers.Remains;
        isFacingEast = gib.CanFlipSideToSide && gib.Object.LocalScale.X > 0f;
    }

    /// <summary>A piece appears for a record that came from elsewhere. Null if there is no such piece any more.</summary>
    public Gib? InstantiateGib()
    {
        if (CreateGib() is not { } newGib)
            return null;
        newGib.OnGibStart();
        ApplyRigidbodyValuesToGib(newGib);
        return newGib;
    }

    /// <summary>The piece lies there again. Null if there is no such piece any more.</summary>
    public Gib? ResumeGib()
    {
        var newGib = CreateGib();
        newGib?.OnGibResume();
        return newGib;
    }

    private Gib? CreateGib()
    {
        if (id.Template() is not { } profile)
        {
            Log.Warn($"There is no piece {id}; its place in the room stays empty.");
            return null;
        }

        var newGib = db.GetGibContainer(id)!.CreateGib(profile, position);
        if (CreatureTemplate.Get(victimTemplateID) is { } victim && CreatureBodyProfile.Get(victim.creatureBodyID) is { } body)
        {
            var figure = CreatureFigure.Of(victim.id, body);
            newGib.ShowPicture(profile.PictureOf(figure), figure.scale * profile.size, profile.isMirrored);
        }

        ApplyValuesToGib(newGib);
        return newGib;
    }

    public void ApplyValuesToGib(Gib newGib)
    {
        gib = newGib;
        newGib.gibStruct = this;
        newGib.Object.SetLocalPlacement(
            position, newGib.CanRotate ? localRotationZ : 0f, new Vector2(newGib.CanFlipSideToSide && !isFacingEast ? -1f : 1f, 1f));
        newGib.OnValuesAreBeingAppliedFromGibStruct(this);
        ApplyRigidbodyValuesToGib(newGib);
        if (newGib.SortingLayerCanChange)
            newGib.spriteRenderer.SortingLayer = useLayer_behind ? SortingLayers.Remains : SortingLayers.GibsFront;
        newGib.SetSpriteRendererOrders(netID);
    }

    internal void ApplyRigidbodyValuesToGib(Gib newGib)
    {
        if (newGib.thisRigidbody is { } body)
            (body.Velocity, body.Spin) = (velocity, angularVelocity);
    }
}
