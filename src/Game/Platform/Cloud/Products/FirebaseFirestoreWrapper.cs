namespace Tallbrook.Platform;

/// <summary>Leads to the collections of the document store.</summary>
public sealed class FirebaseFirestoreWrapper
{
    /// <summary>Null until the backend is available.</summary>
    public IDocumentStore? Db { get; private set; }

    public void Initialize(ICloudApp app, FirebaseInitConfig initConfig)
    {
        Db = app.Documents;
        Db.Configure(usesTls: true, keepsOfflineCopy: true);
    }

    /// <inheritdoc cref="Db"/>
    public DocumentQuery? Collection(string collectionPath) => Db is null ? null : new DocumentQuery(Db, collectionPath);
}
