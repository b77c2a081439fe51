const topics = new Set<string>();

/** Remembers the topics of this device. A vendor's service takes its place here. It never fails. */
export const pushTopics = {
  topics: topics as ReadonlySet<string>,
  async subscribeToTopic(topic: string) {
    topics.add(topic);
  },
  async unsubscribeFromTopic(topic: string) {
    topics.delete(topic);
  },
};
